/*
 * Two revolved stone shapes hold water at two levels, and drops form falling arcs between them. A
 * granite ball rests in the upper water and loose stones ring the foot. The arcs are computed from
 * the bowl's rim and the lower water, so changing either height means changing the fall as well.
 */
import { inGarden } from '../../kit/furnish.ts';
import { material, STONE, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const WATER = material('#3fb4e0', {
  pattern: 'water',
  size: 0.3,
  gloss: 0.7,
  glow: '#49c6ee',
  strength: 0.5,
});
const DROP = material('#eefaff', { glow: '#a8e6ff', strength: 0.6 });
const SANDSTONE = material('#e9d7b4', { pattern: 'rough', size: 0.3 });
const GRANITE = material('#7d8fb0', { gloss: 1 });

/** A polished granite ball on the water of the upper bowl. */
export default function fountain(model: Model): void {
  const basin: FlatPoint[] = [
    [0.84, 0],
    [0.78, 0.08],
    [0.78, 0.34],
    [0.85, 0.38],
    [0.85, 0.45],
    [0.7, 0.45],
    [0.7, 0.2],
  ];
  const bowl: FlatPoint[] = [
    [0.2, 0.2],
    [0.12, 0.34],
    [0.11, 0.72],
    [0.22, 0.8],
    [0.46, 0.94],
    [0.48, 1.02],
    [0.42, 1.02],
    [0.36, 0.95],
  ];
  inGarden(model, 1.1, () => {
    model.revolve(basin, SANDSTONE, {}, 40);
    model.cylinder(0.71, 0.02, WATER, { y: 0.34 }, 32);
    model.revolve(bowl, SANDSTONE, {}, 36);
    model.cylinder(0.42, 0.02, WATER, { y: 0.975 }, 28);
    // The ball's lowest point is at 0.95, under the water's surface at 0.995, so it appears to
    // float in the bowl.
    model.ball(0.27, GRANITE, { y: 1.22 }, 4);
    for (let stone = 0; stone < 22; stone++) {
      const angle = (stone / 22) * 2 * Math.PI;
      const place = { x: 0.93 * Math.cos(angle), y: 0.03, z: 0.93 * Math.sin(angle), turn: stone };
      model.ball(0.1 + 0.03 * model.random(), shaded(STONE, 0.7 + 0.4 * model.random()), place, 1);
    }
    for (let jet = 0; jet < 16; jet++) {
      const angle = (jet / 16) * 2 * Math.PI;
      for (let part = 0; part < 9; part++) {
        // Nine drops cover the times 0 to 1 inclusive. The fall grows with the square of time: a
        // drop leaves the rim at 1.02, passes 0.855 halfway and ends at 0.36, exactly the surface
        // of the lower water.
        const time = part / 8;
        const out = 0.48 + 0.14 * time;
        const place = { x: out * Math.cos(angle), y: 1.02 - 0.66 * time * time, z: out * Math.sin(angle) };
        model.ball(0.022, DROP, place, 0);
      }
    }
    model.light(7, { y: 0.9 }, '#7fdcff', 0.7);
  });
}
