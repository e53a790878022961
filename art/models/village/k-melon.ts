/*
 * Draws a field of melon plants, each with three creeping vines whose reach and leaf count grow
 * with the stage. Stage 2 adds a blossom, stage 3 a small pale melon and stage 4 a ripe fruit,
 * whole or cut. The plant counter lives outside the patch callback because it has to carry on from
 * one plant to the next.
 */
import type { View } from '../../catalogue.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';
import { LEAF, patch } from './field.ts';

const VINE = material('#5f9a3a');

/** Vines on the ground, with growing melons. */
export default function melons(model: Model, { part }: View): void {
  const stage = Number(part);
  let plant = 0;
  patch(model, [8, 11], 3.7, (place) => {
    model.at(place, () => {
      const reach = 0.35 + stage * 0.33;
      for (let vine = 0; vine < 3; vine++) {
        const angle = vine * 2.1;
        // The growing angle bends the vine sideways, while the sine lifts its middle to about 0.27
        // and brings the tip back near the ground.
        const way = [0, 0.33, 0.66, 1].map((share): Point => {
          const bend = angle + 0.7 * share;
          return [
            share * reach * Math.cos(bend),
            0.12 + 0.16 * Math.sin(share * 3),
            share * reach * Math.sin(bend),
          ];
        });
        tube(model, way, 0.06, VINE);
        for (let leaf = 0; leaf < 1 + stage; leaf++) {
          // The fifth leaf at stage 4 wraps round to the first point, and the shift by leaf number
          // moves it clear of the stem.
          const [x, , z] = way[leaf % 4] ?? [0, 0, 0];
          const at = { x: x * 1.1 + 0.1 * leaf, y: 0.3 + 0.1 * stage, z: z * 1.1 - 0.1 * leaf, turn: leaf };
          model.ball(
            0.2 + stage * 0.07,
            shaded(LEAF, 0.7 + 0.45 * model.random()),
            { ...at, scale: [1.1, 0.35, 1] },
            1,
          );
        }
      }
      if (stage === 2) model.ball(0.2, material('#ffc928'), { x: 0.4, y: 0.75 }, 0);
      if (stage === 3) drawMelon(model, 0.55, '#a8d46a', { x: 0.3, z: 0.4 });
      if (stage < 4) return;
      // Cuts open the second plant of every three: counts 1, 4, 7 and so on.
      if (plant++ % 3 === 1) drawHalf(model, { x: 0.25, z: 0.35 });
      else drawMelon(model, 1, '#6ab848', { x: 0.25, z: 0.35 });
    });
  });
}

/** Longer than high, with dark stripes from end to end. */
function drawMelon(model: Model, radius: number, color: string, place: Placement): void {
  const skin = material(color, { gloss: 0.35 });
  const stretch = 1.3;
  // Replaces any height in the given place, so that the fruit rests on the ground at any radius.
  model.at({ ...place, y: radius * 0.82 }, () => {
    model.ball(radius * 0.96, skin, { scale: [stretch, 0.9, 0.95] }, 3);
    for (let stripe = 0; stripe < 8; stripe++) {
      const angle = (stripe / 8) * 2 * Math.PI;
      const arc = [-0.9, -0.5, 0, 0.5, 0.9].map((along): Point => {
        // The stripe's middle runs just under the skin, and its own thickness makes it show.
        const out = radius * Math.sqrt(1 - along * along) * 0.94;
        return [along * radius * stretch, out * 0.88 * Math.sin(angle), out * 0.93 * Math.cos(angle)];
      });
      tube(model, arc, radius * 0.1, shaded(skin, 0.34));
    }
  });
}

function drawHalf(model: Model, place: Placement): void {
  model.at({ ...place, scale: [1.28, 1, 1] }, () => {
    model.ball(1, material('#3f9a46'), { y: 0.75, scale: [1, 0.8, 1] }, 3);
    // Hides the upper half of the ball. The next two discs are narrower and each 0.04 higher,
    // which leaves rind, pale edge and red flesh as rings.
    model.cylinder(1, 0.86, material('#3f9a46'), { y: 0.7 }, 24);
    model.cylinder(0.96, 0.9, material('#e9f7c8'), { y: 0.7 }, 24);
    model.cylinder(0.85, 0.94, material('#ff4a55', { gloss: 0.3 }), { y: 0.7 }, 24);
    for (let seed = 0; seed < 7; seed++) {
      const at = { x: 0.5 * Math.cos(seed * 0.9), y: 1.64, z: 0.5 * Math.sin(seed * 0.9) };
      model.ball(0.09, material('#3a1f1a'), at, 0);
    }
  });
}
