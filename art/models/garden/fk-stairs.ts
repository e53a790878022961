/*
 * Builds a flight from STEPS, HEIGHT and LENGTH, from which the rise of 0.28 and the run of 0.164
 * follow. It starts at +x and climbs towards -x; two toothed boards carry the treads, and posts
 * hold a handrail on both sides.
 */
import { inGarden } from '../../kit/furnish.ts';
import { material, painted, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const OAK = painted(material('#c08c55', { pattern: 'plank', size: 0.5 }));
const STEPS = 10;
const HEIGHT = 2.8;
const LENGTH = 1.64;
const [RISE, RUN] = [HEIGHT / STEPS, LENGTH / STEPS];

/** Open stairs that climb towards the back, and end on the next floor, 2.8 m higher. */
export default function stairs(model: Model): void {
  inGarden(model, 1, () => {
    for (const z of [-0.56, 0.56]) model.slab(stringer(), 0.06, WHITE, { z });
    for (let step = 0; step < STEPS; step++) {
      const [x, y] = [LENGTH / 2 - (step + 0.5) * RUN, RISE * (step + 1)];
      const wood = shaded(OAK, 0.95 + 0.1 * (step % 2));
      // Here y is the top of the tread, so the last one ends at 2.8. The extra 0.06 of depth,
      // moved by 0.02, makes each tread jut out 0.05 at the front and 0.01 at the back.
      model.box([RUN + 0.06, 0.05, 1.28], wood, { x: x + 0.02, y: y - 0.05 });
      for (const z of [-0.58, 0.58]) model.bar([x, y, z], [x, y + 0.84, z], 0.014, WHITE, 6);
    }
    const [low, high] = [LENGTH / 2 - RUN / 2, RUN / 2 - LENGTH / 2];
    for (const z of [-0.58, 0.58]) {
      model.bar([low, RISE + 0.84, z], [high, HEIGHT + 0.84, z], 0.035, OAK);
      for (const [x, y] of [
        [low, 0],
        [high, HEIGHT - RISE],
      ] as const)
        model.box([0.08, RISE + 0.94, 0.08], OAK, { x, y, z });
    }
  });
}

/** The stringer: the board that carries one end of all steps. */
function stringer(): FlatPoint[] {
  const teeth = Array.from({ length: STEPS }, (_, step): FlatPoint[] => {
    // Teeth lie one tread thickness, 0.05, below the tread tops. The first runs from x 0.82 to
    // 0.656 at height 0.23, and the next is at 0.51.
    const [x, y] = [LENGTH / 2 - step * RUN, RISE * (step + 1) - 0.05];
    return [
      [x, y],
      [x - RUN, y],
    ];
  });
  const [bottom, top] = [LENGTH / 2, -LENGTH / 2];
  return [[top, HEIGHT - 0.62], [bottom - 0.25, 0], [bottom, 0], ...teeth.flat()];
}
