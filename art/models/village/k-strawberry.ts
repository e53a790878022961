/*
 * Draws a field of strawberry plants whose leaf bushes grow until stage 3. Straw appears at that
 * stage, together with blossoms and unripe berries, and stage 4 replaces both with ripe fruit. All
 * positions come from the loop counters, and chance only changes the green of the leaves.
 */
import type { View } from '../../catalogue.ts';
import { material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { LEAF, patch } from './field.ts';

const STRAW = material('#e8cf8a');
const RED = material('#f01f3a', { gloss: 0.6 });
const UNRIPE = material('#e0e8a0', { gloss: 0.4 });
const YELLOW = material('#ffd23a');

/** Low bushes on straw, first with white blossoms, then with berries. */
export default function strawberries(model: Model, { part }: View): void {
  const stage = Number(part);
  patch(model, [9, 11], 2.8, (place) => {
    model.at(place, () => {
      if (stage > 2) model.cylinder([1.25, 0.9], 0.12, STRAW, {}, 9);
      const leaves = 3 + Math.min(stage, 3) * 4;
      for (let leaf = 0; leaf < leaves; leaf++) {
        // The square root spreads the leaves evenly over the disc instead of crowding them in the
        // middle.
        const [angle, reach] = [leaf * 2.4, Math.sqrt(leaf / leaves) * (0.25 + stage * 0.2)];
        const at = {
          x: reach * Math.cos(angle),
          y: 0.25 + stage * 0.2 - reach * 0.25,
          z: reach * Math.sin(angle),
        };
        model.ball(
          0.2 + stage * 0.055,
          shaded(LEAF, 0.65 + 0.4 * model.random()),
          { ...at, turn: leaf, scale: [1.2, 0.4, 1] },
          1,
        );
      }
      // Younger plants end here with leaves alone.
      if (stage < 3) return;
      for (let fruit = 0; fruit < 6; fruit++) {
        // Six steps of 1.05 go once around, with odd fruits further out. At stage 3 those are the
        // unripe ones, and the even ones are still blossoms.
        const [angle, reach] = [fruit * 1.05 + 0.3, 0.75 + 0.35 * (fruit % 2)];
        const at = { x: reach * Math.cos(angle), z: reach * Math.sin(angle) };
        if (stage === 4) drawBerry(model, { x: at.x * 1.1, y: 1.02 - 0.25 * (fruit % 2), z: at.z * 1.1 });
        else if (fruit % 2) model.ball(0.17, UNRIPE, { ...at, y: 0.6 }, 1);
        else drawBlossom(model, { ...at, y: 0.95 });
      }
    });
  });
}

function drawBerry(model: Model, place: Placement): void {
  model.at(place, () => {
    model.ball(0.34, RED, { scale: [1, 1.2, 1] }, 2);
    // A five-sided cone, wider at its foot than the berry is at that height, so its corners stick
    // out as leaves.
    model.cylinder([0.3, 0.03], 0.16, LEAF, { y: 0.3 }, 5);
  });
}

function drawBlossom(model: Model, place: Placement): void {
  model.at(place, () => {
    // Five steps of 1.26 make a full circle, and the petals overlap.
    for (let petal = 0; petal < 5; petal++)
      model.ball(
        0.13,
        WHITE,
        { x: 0.16 * Math.cos(petal * 1.26), z: 0.16 * Math.sin(petal * 1.26), scale: [1, 0.5, 1] },
        0,
      );
    model.ball(0.09, YELLOW, { y: 0.06 }, 0);
  });
}
