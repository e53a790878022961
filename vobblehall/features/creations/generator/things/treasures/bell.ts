/*
 * Builds a bell with a clapper, hung from a bow, holly or a wooden beam. The clapper and the
 * hollow body come first, then a short loop on top, and last whatever hangs above.
 */
import { metal, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD } from '../../tones.ts';
import { mentions } from '../../words.ts';

export const bell: Builder = (kit, wish) => {
  const { pi, solid, sph, box, both, rod, vary } = kit;
  const colour = vxC(wish, 0, vary(GOLD, '#c9ced6', '#c98d55'));
  const hung = vary('bow', 'holly', 'beam');
  const [body, band] = [pi(colour, metal(wish, colour)), pi(vxC(wish, 1, '#d0212f'))];
  sph(10, 10, 3, 2.2, pi('#8a5a1f'));
  solid((x, y, z) => {
    if (z < 3 || z > 19) return false;
    const up = (z - 3) / 16;
    // The flaring side falls from 9.2 at z 3 to about 5.2 at z 15, where 1 - up * 1.32 is still
    // 0.01. Higher up that base would turn negative and its fractional power would be NaN, so a
    // rounded cap takes over and closes to 0 at z 19.
    const wide =
      z > 15 ? 5.4 * Math.sqrt(Math.max(0, 1 - ((z - 15) / 4) ** 2)) : 5.2 + 4 * (1 - up * 1.32) ** 2.4;
    const far = Math.hypot(x - 10, y - 10);
    // Below z 6 the inside is cut away to a wall 1.6 thick, which leaves the clapper visible.
    if (far > wide || (z < 6 && far < wide - 1.6)) return false;
    return z > 7 && z < 9 ? band : body;
  });
  rod([10, 10, 18], [10, 10, 21], 1.2, body);
  // Asking for a bow in the text overrides whichever hanging vary supplied.
  if (hung === 'bow' || mentions(wish.t, 'bow')) {
    const silk = pi(wish.parts.bow ?? vxC(wish, 1, '#d0212f'));
    both((x) => {
      sph(x(6), 11, 21.6, 3, silk, 1.6, 2.2);
      rod([x(9), 12, 20], [x(6.6), 15, 15.6], 0.9, silk);
    });
    sph(10, 12, 21.4, 1.5, silk);
  } else if (hung === 'holly') {
    both((x) => sph(x(6.4), 11, 21, 3, pi('#2f8f4a'), 1.6, 1.6));
    for (const x of [9, 11]) sph(x, 12.6, 21.6, 1.2, pi('#e03131'));
  } else {
    box(1, 9, 21, 19, 11, 23, pi('#8b5a2b', 'wood'));
    both((x) => box(x(0), 8.4, 0, x(1.6), 11.6, 23, pi('#8b5a2b', 'wood')));
  }
};
