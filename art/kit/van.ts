/*
 * Draws the bodies of a van and of a lorry's cab, and adds windows, wheels and lights with the
 * helpers for vehicles. The van is a side profile extruded to `WIDTH`, and its fittings are placed
 * from the same `rear`, `front` and `height`. The cab is a cushion drawn around its own middle,
 * while its headlights use the caller's coordinates.
 */
import { DARK, type Material, material } from './material.ts';
import type { FlatPoint, Model, Point } from './model.ts';
import { axle, headlights, sidePane, tailLights } from './vehicle.ts';

const GLASS = material('#26394d', { gloss: 0.9, glow: '#33507a', strength: 0.12 });
const WIDTH = 2.15;
/**
 * Length of the sloping front, the same for every van. `length` must exceed it, or the roof would
 * run backwards.
 */
const NOSE = 1.9;

/** A van in real metres that faces +x. */
export function van(model: Model, paint: Material, { length = 5.2, height = 2.2 } = {}): void {
  const [rear, front] = [-length / 2, length / 2];
  const side: FlatPoint[] = [
    [rear, 0.4],
    [rear, height],
    [front - NOSE, height + 0.04],
    [front - 0.85, 1.38],
    [front - 0.1, 1.12],
    [front, 0.9],
    [front, 0.4],
  ];
  model.slab(side, WIDTH, paint, {}, 0.1);
  drawWindscreen(model, [front - NOSE + 0.06, height - 0.06], [front - 0.9, 1.44]);
  for (const turn of [0, Math.PI]) {
    model.at({ turn }, () => {
      // Half a turn negates x, so the second pane needs the opposite sign to land beside the
      // first. At the default length both sit at x 0.55.
      const x = (front - NOSE - 0.15) * (turn ? -1 : 1);
      sidePane(model, [0.95, 0.62], { x, y: 1.3, z: WIDTH / 2 });
    });
  }
  // Wheels reach 1.14 from the middle, just beyond the body's 1.075.
  for (const x of [-length * 0.29, length * 0.3]) axle(model, x, WIDTH + 0.05, 0.42);
  for (const x of [rear, front]) model.box([0.14, 0.2, WIDTH - 0.2], DARK, { x, y: 0.42 });
  headlights(model, front, 0.72, 1.55);
  tailLights(model, rear, 0.95, 1.8);
}

function drawWindscreen(model: Model, [backX, top]: FlatPoint, [frontX, bottom]: FlatPoint): void {
  const half = WIDTH / 2 - 0.16;
  const out = 0.07;
  // Lifts the glass off the slope of the body, which would otherwise cover it or flicker through.
  const corner = (x: number, y: number, z: number): Point => [x + out, y + out, z];
  model.quad(
    corner(frontX, bottom, half),
    corner(frontX, bottom, -half),
    corner(backX, top, -half),
    corner(backX, top, half),
    GLASS,
  );
}

/** The cab of a lorry. Its front is at `x`. */
export function lorryCab(model: Model, paint: Material, x: number, height = 2.1): void {
  const [length, width] = [1.75, 2.3];
  model.at({ x: x - length / 2 }, () => {
    model.cushion([length, height, width], paint, { y: 0.45 }, 0.16);
    // The quarter turn makes the pane, which faces +z, look along +x.
    model.at({ x: length / 2 + 0.01, turn: Math.PI / 2 }, () =>
      sidePane(model, [width - 0.35, 0.85], { y: height - 0.62 }),
    );
    for (const turn of [0, Math.PI]) {
      model.at({ turn }, () =>
        sidePane(model, [1, 0.75], { x: turn ? -0.15 : 0.15, y: height - 0.55, z: width / 2 }),
      );
    }
    model.box([0.25, 0.3, width], DARK, { x: length / 2, y: 0.42 });
  });
  headlights(model, x + 0.04, 0.85, 1.7);
}
