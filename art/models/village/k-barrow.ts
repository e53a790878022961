/*
 * Builds a wheelbarrow, turned by 0.5, out of a tray, two handles with legs, one wheel and a heap
 * of coloured balls. The tray, handles and heap use fixed coordinates in the same frame, so moving
 * one means moving the others.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { BLACK, material, STEEL, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const RED = material('#e0402f', { gloss: 0.3 });

/** A red wheelbarrow full of vegetables. */
export default function wheelbarrow(model: Model): void {
  atPersonScale(model, 4, () => {
    model.at({ turn: 0.5 }, () => {
      drawTray(model);
      for (const side of [-1, 1]) {
        // The handles start close together at the wheel and spread from 0.08 to 0.42 on each side.
        model.bar([0.9, 0.32, side * 0.08], [-1.15, 0.72, side * 0.42], 0.045, WOOD, 6);
        model.bar([-0.45, 0.55, side * 0.32], [-0.55, 0, side * 0.34], 0.04, STEEL, 5);
      }
      model.ring(0.26, 0.075, BLACK, { x: 0.95, y: 0.32 });
      // The quarter tilt lays the hub along the axle, and y = -0.05 centres its 0.1 length in the
      // wheel.
      model.at({ x: 0.95, y: 0.32, tilt: Math.PI / 2 }, () =>
        model.cylinder(0.14, 0.1, RED, { y: -0.05 }, 10),
      );
      drawHarvest(model);
    });
  });
}

function drawTray(model: Model): void {
  const rim: Point[] = [
    [-0.65, 1, 0.5],
    [0.8, 0.95, 0.45],
    [0.8, 0.95, -0.45],
    [-0.65, 1, -0.5],
  ];
  const floor: Point[] = [
    [-0.4, 0.52, 0.3],
    [0.5, 0.5, 0.26],
    [0.5, 0.5, -0.26],
    [-0.4, 0.52, -0.3],
  ];
  // Rim and floor list their corners in the same order, so one index joins them; the remainder
  // closes the loop from corner 3 to 0.
  rim.forEach((corner, index) => {
    const next = (index + 1) % 4;
    model.quad(floor[index] as Point, floor[next] as Point, rim[next] as Point, corner, RED);
    model.bar(corner, rim[next] as Point, 0.035, shaded(RED, 1.3), 5);
  });
}

function drawHarvest(model: Model): void {
  const colors = ['#ff8a1e', '#7fb93c', '#ef3a26', '#f7d23e', '#8e4a9e'];
  for (let piece = 0; piece < 16; piece++) {
    // The square root spreads the pieces evenly over the oval; the heap sinks from 1.12 in the
    // middle to about 0.95 at the edge.
    const [angle, reach] = [piece * 2.4, Math.sqrt(piece / 16) * 0.5];
    const at = {
      x: 0.05 + reach * 1.1 * Math.cos(angle),
      y: 1.12 - reach * 0.35,
      z: reach * 0.7 * Math.sin(angle),
    };
    model.ball(0.14 + 0.05 * model.random(), material(model.pick(colors), { gloss: 0.3 }), at, 1);
  }
}
