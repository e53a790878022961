/*
 * Draws three banners for one moment of a wind cycle, with string lights between neighbouring
 * poles. The view's part becomes a phase that drawBanner uses only inside sines and cosines, so
 * part 8 looks like part 0 and the frames loop.
 */
import type { View } from '../../catalogue.ts';
import { cycle } from '../../kit/lists.ts';
import { GOLD, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { stringLights } from '../../kit/yard.ts';

const COLORS = ['#e8413c', '#ffc62e', '#2f8fe0'];
const HEIGHTS = [12, 14.5, 12];

/** Three tall banners in the wind, with lights between them. */
export default function flags(model: Model, { part }: View): void {
  model.lot = 6;
  // Part must read as a number, otherwise the cloth's corners become NaN.
  const wind = (Number(part) / 8) * 2 * Math.PI;
  for (const [pole, color] of COLORS.entries()) {
    const x = (pole - 1) * 5;
    const height = cycle(HEIGHTS, pole);
    // The delay of 1.3 per pole keeps the banners from waving in unison.
    drawBanner(model, color, height, wind - 1.3 * pole, { x });
    // The first pole has no neighbour to its left. Taking off 5.4 hangs the lights just below the
    // cloth, whose lowest corner is 0.4 + 4.6 under the pole's top.
    if (pole) stringLights(model, [x - 5, cycle(HEIGHTS, pole - 1) - 5.4, 0], [x, height - 5.4, 0], 1);
  }
  model.light(9, { y: 5, z: 3 }, '#ffce8a', 1.4);
}

function drawBanner(model: Model, color: string, height: number, wind: number, place: Placement): void {
  const [parts, width, drop] = [8, 3.4, 4.6];
  // Grows from zero at the pole to 0.6 at the free edge, so the cloth stays attached.
  const wave = (part: number) => 0.6 * Math.sin(part * 0.95 - wind) * (part / parts);
  const cloth = material(color, { glow: color, strength: 0.25 });
  model.at(place, () => {
    model.cylinder([1, 0.7], 0.7, WHITE, {}, 16);
    model.cylinder([0.24, 0.14], height, WHITE, {}, 10);
    model.ball(0.42, GOLD, { y: height }, 1);
    model.at({ y: height - 0.4, turn: Math.PI / 5 }, () => {
      for (let part = 0; part < parts; part++) {
        const [x, next] = [part, part + 1].map((end) => (end / parts) * width) as [number, number];
        const [sag, nextSag] = [part, part + 1].map((end) => -0.05 * end) as [number, number];
        // The lower edge climbs from -4.6 at the pole to -3 at the free end.
        const tail = (end: number) => -drop + (end / parts) * 1.6;
        // Strips 3 and 4 form a white stripe. The cosine follows the slope of the wave, so folds
        // lighten and darken as they move.
        const shade = shaded(part > 2 && part < 5 ? WHITE : cloth, 1 + 0.22 * Math.cos(part * 0.95 - wind));
        model.quad(
          [x, tail(part), wave(part)],
          [next, tail(part + 1), wave(part + 1)],
          [next, nextSag, wave(part + 1)],
          [x, sag, wave(part)],
          shade,
        );
      }
    });
  });
}
