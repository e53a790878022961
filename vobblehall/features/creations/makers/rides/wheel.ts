/*
 * Draws a wheel around a point on y 0, from the outside in: tyre, rim, spokes, ring and hub. The
 * hub comes last to hide where the spokes meet.
 */
import type { Surface } from '../../../../map/shapes/paint.ts';
import { ovalShape, solid, tubeShape } from '../showroom/solid.ts';

export function drawWheel(surface: Surface, x: number, spokes = 5) {
  solid(surface, ovalShape([x, 0], [34, 34]), '#1b1a20', { round: 6, gloss: 0.4 });
  solid(surface, ovalShape([x, 0], [22, 22]), '#55585f', { round: 5, gloss: 0.1 });
  for (let spoke = 0; spoke < spokes; spoke++) {
    // The quarter turn back makes the first spoke point up. With 5 spokes, the next one is at -18
    // degrees.
    const turn = (2 * Math.PI * spoke) / spokes - Math.PI / 2;
    const [across, down] = [Math.cos(turn), Math.sin(turn)];
    solid(
      surface,
      tubeShape([x, 0], [x + 10 * across, 10 * down], [x + 19 * across, 19 * down], [7, 5]),
      '#dfe3e8',
      { round: 2, gloss: 0.5 },
    );
  }
  surface.strokeStyle = '#dfe3e8';
  surface.lineWidth = 3;
  surface.stroke(ovalShape([x, 0], [21, 21]));
  solid(surface, ovalShape([x, 0], [6, 6]), '#eef1f5', { round: 3, gloss: 0.5 });
}
