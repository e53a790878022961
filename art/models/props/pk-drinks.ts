/*
 * Hands the kiosk a callback that builds a striped cup, its lid and a bent straw.
 */
import { kiosk } from '../../kit/kiosk.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** With a huge cup and straw on its roof. */
export default function drinksStall(model: Model): void {
  kiosk(model, material('#3fa0d0'), '#2f86c0', () => {
    const cup = material('#ff6f5a', { gloss: 0.3 });
    model.cylinder([1.7, 2.4], 5, cup, {}, 32);
    for (let stripe = 0; stripe < 10; stripe++) {
      // Follows the cup's slope just outside its wall: 1.74 against 1.7 below, 2.42 against 2.4
      // above.
      model.at({ turn: (stripe / 10) * 2 * Math.PI }, () =>
        model.bar([0, 0.1, 1.74], [0, 4.9, 2.42], 0.2, WHITE, 5),
      );
    }
    model.cylinder(2.65, 0.5, WHITE, { y: 5 }, 32);
    model.cylinder([2.3, 1.9], 0.5, WHITE, { y: 5.5 }, 32);
    for (let part = 0; part < 6; part++) {
      const paint = material(cycle(['#ffcf3a', '#ffffff'], part));
      // Stepping 0.09 sideways per 0.48 up matches the roll, so the pieces form one straight
      // straw.
      model.cylinder(0.28, 0.5, paint, { x: 0.5 + part * 0.09, y: 5.9 + part * 0.48, roll: -0.18 }, 10);
    }
    model.bar([1.05, 8.7, 0], [2.6, 9.3, 0], 0.28, material('#ffcf3a'), 10);
  });
}
