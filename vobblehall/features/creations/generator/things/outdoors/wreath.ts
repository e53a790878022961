/*
 * Draws an upright ring of greenery, sets nine ornaments around its front and finishes with a bow
 * at the top. Ring and ornaments share the centre x 10, z 11 and the radius 6.8, so those numbers
 * have to change together.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { mentions } from '../../words.ts';

export const wreath: Builder = (kit, wish) => {
  const { pi, solid, sph, both, rod, vary } = kit;
  const green = pi(vxC(wish, 0, vary('#2f8f4a', '#1f6b3a', '#5fa86a')));
  const adorned = vary('baubles', 'berries', 'candles');
  const second = vxC(wish, 1, '#d0212f');
  solid((x, y, z) => {
    const turn = Math.atan2(z - 11, x - 10);
    const ring = Math.hypot(Math.hypot(x - 10, z - 11) - 6.8, y - 10);
    // The tube's radius swings between 2 and 3. The 17 must stay whole, or the waves would not
    // meet where atan2 jumps from pi to -pi.
    return ring < 2.5 + Math.sin(turn * 17 + y * 2) * 0.5 && green;
  });
  const colours = adorned === 'berries' ? ['#e03131'] : ['#ffd23f', '#e84142', '#7cc4ff', '#ffffff'];
  for (let at = 0; at < 9; at++) {
    // The 0.35 is half a step of about 0.70, so the bow at the top falls between two ornaments.
    const angle = Math.PI / 2 + (at / 9) * 2 * Math.PI + 0.35;
    const [x, z] = [10 + Math.cos(angle) * 6.8, 11 + Math.sin(angle) * 6.8];
    const colour = wish.parts.lights ?? colours[at % colours.length] ?? second;
    sph(x, 12.6, z, adorned === 'berries' ? 0.9 : 1.3, pi(colour, adorned === 'candles' ? 'neon' : 'matte'));
  }
  const silk = pi(mentions(wish.t, 'bow') ? (wish.parts.bow ?? second) : second);
  both((x) => {
    sph(x(7), 13.4, 18.4, 2.6, silk, 1.4, 2);
    rod([x(9.4), 13.6, 17], [x(7.4), 13.6, 12.6], 0.9, silk);
  });
  sph(10, 14, 18.4, 1.4, silk);
};
