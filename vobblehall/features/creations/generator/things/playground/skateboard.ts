/*
 * Draws a skateboard on a stone slab, with a curved deck, two axles and four wheels. Deck, axles
 * and wheels are all measured from the top of the slab, so raising the slab lifts the whole board.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const skateboard: Builder = (kit, wish) => {
  const { pi, box, solid, rod, vary } = kit;
  const first = vxC(wish, 0, vary('#e84142', '#3a9ad0', '#8a5cf6'));
  const [deck, stripe] = [pi(first), pi(vxC(wish, 1, '#ffc21f'))];
  const [metal, wheel] = [pi('#9aa1ad', 'metal'), pi(wish.parts.wheels ?? '#fbfaf6')];
  const look = vary('stripe', 'bolt', 'plain');
  const high = 5;
  box(2, 0, 0, 18, 20, high, pi(vary('#c9a27a', '#a9adb5', '#b5674a'), 'stone'));
  // The deck is flat at z 10 from y 4 to 16, then rises 0.8 per unit to 13.2 at either end.
  const bend = (y: number) => high + 5 + Math.max(0, Math.abs(y - 10) - 6) * 0.8;
  solid((x, y, z) => {
    const out = Math.abs(x - 10);
    const end = Math.max(0, Math.abs(y - 10) - 6) / 4;
    // Half the width is 5 along the flat part and shrinks to 0 at the tips. The max keeps the root
    // from going negative.
    if (out > 5 * Math.sqrt(Math.max(0, 1 - end ** 3)) || Math.abs(z - bend(y)) > 0.9) return false;
    const isMarked =
      look === 'bolt' ? Math.abs(x - 10 - (Math.floor(y / 3) % 2 ? 1.4 : -1.4)) < 1.4 : out < 1.4;
    return isMarked ? stripe : deck;
  });
  for (const y of [5, 15]) {
    rod([5.6, y, high + 2], [14.4, y, high + 2], 0.6, metal);
    box(9, y - 1, high + 2, 11, y + 1, high + 4.4, metal);
    // The wheels have radius 2 around z 7, so they just reach the slab at z 5.
    solid((x, axle, z) => {
      const out = Math.abs(x - 10);
      return out > 3 && out < 5.4 && Math.hypot(axle - y, z - high - 2) < 2 && wheel;
    });
  }
};
