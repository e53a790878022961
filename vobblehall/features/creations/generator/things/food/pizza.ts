/*
 * Holds a pizza with a piece missing upright in a wooden foot with two props behind it, its
 * toppings facing high y.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLDEN_ANGLE } from '../../tones.ts';

/** Stands upright, as only its crust would be visible if it lay flat. */
export const pizza: Builder = (kit, wish) => {
  const { pi, solid, box, both, vary } = kit;
  const kind = vary('salami', 'vegetables', 'cheese');
  const [crust, cheese] = [pi('#d9954a'), pi(vxC(wish, 0, '#ffd060'))];
  const topping = pi(vxC(wish, 1, { salami: '#c9302c', vegetables: '#e84142', cheese: '#fff4dc' }[kind]));
  const herbs = pi('#3dbb5c');
  // The square root spreads the thirteen centres evenly, from 1.33 to 6.67 out. A spot of radius
  // 1.5 could pass 8, but the crust test comes first and trims it.
  const spots = Array.from({ length: 13 }, (_, index) => {
    const [far, angle] = [Math.sqrt((index + 0.5) / 13) * 6.8, index * GOLDEN_ANGLE];
    return [Math.cos(angle) * far, Math.sin(angle) * far] as const;
  });
  box(3, 5, 0, 17, 16, 2, pi('#8b5a2b', 'wood'));
  both((x) => box(x(6), 5, 2, x(8), 7, 12, pi('#8b5a2b', 'wood')));
  solid((x, y, z) => {
    const [dx, dz] = [x - 10, z - 12];
    const [far, deep] = [Math.hypot(dx, dz), y - 10];
    // One piece is missing.
    if (far > 9.8 || deep < -2 || deep > 1 || (dx < 0 && dz > 0 && -dx < dz * 0.9)) return false;
    if (far > 8) return crust;
    // Cheese fills the depth from -2 to 0. The unit in front of it holds toppings and is otherwise
    // empty, while the crust runs through both layers.
    if (deep < 0) return cheese;
    if (spots.some(([a, b]) => Math.hypot(dx - a, dz - b) < 1.5)) return topping;
    // Herbs use the same centres moved by 2 in x; where they overlap, the topping wins.
    return kind === 'vegetables' && spots.some(([a, b]) => Math.hypot(dx - a - 2, dz - b) < 0.9) && herbs;
  });
};
