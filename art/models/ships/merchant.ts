import { drawHull, type Hull } from '../../kit/hull.ts';
import { DARK, type Material, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { onWalls, wallWindow } from '../../kit/walls.ts';

export const LAMP = material('#fff4d8', { glow: '#ffe9bd', strength: 3 });

/** A cargo hull with straight sides, red at the bottom, with a white line at the top. */
export function merchantHull(model: Model, length: number, beam: number, paint: Material): Hull {
  const hull: Hull = {
    length,
    beam,
    side: 2.6,
    bow: 1.8,
    stern: 0.88,
    bands: [
      { top: 0.26, paint: material('#a8382c') },
      { top: 0.9, paint },
      { top: 1, paint: WHITE },
    ],
    deck: material('#8a5f4a', { pattern: 'slab', size: 0.9 }),
    rail: 0.4,
  };
  drawHull(model, hull);
  return hull;
}

export function drawBridge(
  model: Model,
  floors: number,
  width: number,
  funnel: Material,
  place: Placement,
): void {
  const depth = 3.4;
  model.at(place, () => {
    for (let floor = 0; floor < floors; floor++) {
      const size = [depth - floor * 0.16, width - floor * 0.2] as const;
      model.at({ y: floor * 1.5 }, () => {
        model.box([size[0], 1.5, size[1]], WHITE);
        model.box([size[0] + 0.3, 0.14, size[1] + 0.3], WHITE, { y: 1.4 });
        onWalls(model, size, (length) => {
          const count = Math.max(2, Math.round(length / 1));
          for (let window = 0; window < count; window++) {
            const x = ((window + 0.5) / count - 0.5) * length;
            wallWindow(model, [0.5, 0.6], { x, y: 0.5 }, { bars: 0, frameWidth: 0.06, lit: 0.85 });
          }
        });
      });
    }
    model.at({ x: 0.3, y: floors * 1.5 }, () => {
      model.box([2.2, 1.3, width + 0.9], WHITE);
      model.box(
        [2.26, 0.62, width + 0.6],
        material('#22384e', { gloss: 0.9, glow: '#ffae45', strength: 1.5 }),
        { y: 0.45 },
      );
      model.box([2.6, 0.2, width + 1.3], funnel, { y: 1.3 });
      model.cylinder([0.12, 0.06], 3, STEEL, { y: 1.4 }, 6);
      model.box([0.1, 0.12, 1.6], STEEL, { y: 3.2 });
      model.ball(0.18, LAMP, { y: 4.4 }, 1);
    });
    model.at({ x: -2.5 }, () => {
      model.cylinder([0.95, 0.85], floors * 1.5 + 1.4, funnel, {}, 20);
      model.cylinder(0.92, 0.5, WHITE, { y: floors * 1.5 - 0.2 }, 20);
      model.cylinder(0.86, 0.4, DARK, { y: floors * 1.5 + 1.4 }, 20);
    });
    model.light(8, { x: 3, y: 2 }, '#ffc27a', 1.2);
  });
}
