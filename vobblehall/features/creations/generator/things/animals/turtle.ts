/*
 * Holds two separate builders, a turtle and a frog. The turtle can be raised by one to make room
 * for a layer of sand, and its shell gets seams by repainting. The frog sits on a leaf and may get
 * a crown, which it asks for by handing wear a changed copy of the wish.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker, lighter } from '../../tones.ts';
import { mentions } from '../../words.ts';
import { wear } from '../clothes.ts';

export const turtle: Builder = (kit, wish) => {
  const { pi, sph, rod, cyl, stud, both, vary, repaint } = kit;
  const rests = vary('walks', 'on sand', 'with a flower');
  const colour = vxC(wish, 0, vary('#7ac74f', '#4fae9a', '#c9b45a'));
  const shield = vxC(wish, 1, darker(colour, 0.4));
  const [skin, shell, seams] = [pi(colour), pi(shield), pi(lighter(shield, 0.25))];
  // The heights of legs, body, head and clothes add this lift. The flower leaves it out because
  // its variant has no sand.
  const low = rests === 'on sand' ? 1 : 0;
  if (low) cyl(10, 10, 0, 1, 10, pi('#ecd9a0'));
  both((x) => {
    for (const y of [4, 12])
      rod([x(6), y, 4 + low], [x(3), y + 0.6, 1.6 + low], 1.9, wish.parts.legs ? pi(wish.parts.legs) : skin);
  });
  rod([10, 2, 3 + low], [10, 0.8, 2 + low], 1, pi(wish.parts.tail ?? colour));
  cyl(10, 8, 4 + low, 6 + low, 8, seams);
  sph(10, 8, 6 + low, 7.4, shell, 7.4, 6.5);
  cyl(10, 8, 2 + low, 4 + low, 6, skin);
  // The seams are a line along the back, a ring at distance 4 from the centre, and a cross line
  // that stops below z 11. The point x 14, y 8 lies on the ring.
  repaint(
    shell,
    (x, y, z) =>
      (Math.abs(x - 10) < 0.6 ||
        Math.abs(Math.hypot(x - 10, y - 8) - 4) < 0.6 ||
        (Math.abs(y - 8) < 0.6 && z < 11)) &&
      seams,
  );
  rod([10, 13, 5 + low], [10, 16, 8 + low], 2, skin);
  sph(10, 16.4, 10 + low, 3.6, skin, 3.4, 3.4);
  both((x) => stud(x(7), 10 + low, x(8.6), 12 + low, pi(wish.parts.eyes ?? BLACK)));
  if (rests === 'with a flower') {
    sph(10, 8, 13, 2, pi('#ff5fa2'), 2, 1);
    sph(10, 8, 14, 0.9, pi('#ffd23f'));
  }
  wear(kit, wish, { y: 16, top: 12.6 + low, wide: 2.6 });
};

export const frog: Builder = (kit, wish) => {
  const { pi, sph, rod, cyl, front, both, vary } = kit;
  const leaf = vary('lily pad', 'prince', 'lily');
  const colour = vxC(wish, 0, vary('#5fc24a', '#3a9ad0', '#ff8a3d'));
  const [skin, belly] = [pi(colour), pi(vxC(wish, 1, lighter(colour, 0.65)))];
  cyl(10, 10, 0, 1, 9.6, pi('#2f9e6a'));
  sph(10, 9, 6, 6, skin, 6, 5);
  front(6, 2, 14, 7, belly);
  both((x) => {
    rod([x(5), 6, 4], [x(2.5), 9, 2.5], 2.4, skin);
    rod([x(6), 13, 4], [x(5.4), 15, 1.6], 1.4, wish.parts.legs ? pi(wish.parts.legs) : skin);
    sph(x(6), 11, 12, 2.6, skin);
    sph(x(6), 12.6, 12.4, 2, pi('#ffffff'), 1.6);
    front(x(5.4), 11.6, x(7), 13.6, pi(wish.parts.eyes ?? BLACK));
  });
  front(6, 8, 14, 9, pi(darker(colour, 0.45)));
  if (leaf === 'lily') sph(16, 5, 2.4, 2.4, pi('#ff9ec7'), 2.4, 1.6);
  // The test for a crown comes before the one for a hat in wear, so adding a crown would cost the
  // frog its wished hat.
  const isPrince = leaf === 'prince' && !mentions(wish.t, 'hat');
  // The spread makes a new object, so the caller's wish keeps its text while wear reads the longer
  // one.
  const dressed = isPrince ? { ...wish, t: `${wish.t}crown ` } : wish;
  wear(kit, dressed, { y: 9, top: 10.6, wide: 3.4 });
};
