/*
 * Builds the trampoline from the ground up: legs with foot bars, the dark mat, a ring of sloping
 * pads, a white mark and a ladder. The mat, pads and mark take their heights from HEIGHT, so they
 * move together.
 */
import { inGarden } from '../../kit/furnish.ts';
import { BLACK, material, STEEL, shaded } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const BLUE = material('#2f7fd6', { gloss: 0.2 });
const YELLOW = material('#ffd23f', { gloss: 0.2 });
const HEIGHT = 0.72;

/** A trampoline with a padded rim in two colours. */
export default function trampoline(model: Model): void {
  inGarden(model, 1.1, () => {
    for (let leg = 0; leg < 6; leg++) {
      const angle = (leg * Math.PI) / 3 + 0.3;
      const [x, z] = [0.8 * Math.cos(angle), 0.8 * Math.sin(angle)];
      model.bar([x, 0.02, z], [x, HEIGHT - 0.02, z], 0.022, STEEL);
      const next = angle + 0.32;
      model.bar([x, 0.02, z], [0.8 * Math.cos(next), 0.02, 0.8 * Math.sin(next)], 0.022, STEEL);
    }
    model.cylinder(
      0.68,
      0.015,
      material('#2b2f3a', { pattern: 'rough', size: 0.1 }),
      { y: HEIGHT - 0.03 },
      40,
    );
    // Four segments share a colour, so the 24 make six blocks that alternate and close the ring
    // without two equal neighbours. The count must stay a multiple of eight for that.
    for (let part = 0; part < 24; part++) {
      const pad = Math.floor(part / 4) % 2 ? YELLOW : BLUE;
      const [from, to] = [part, part + 1].map((end) => (end / 24) * 2 * Math.PI) as [number, number];
      const point = (angle: number, out: number, up: number): Point => [
        out * Math.cos(angle),
        HEIGHT + up,
        out * Math.sin(angle),
      ];
      // Corners run anticlockwise as seen from above, which turns the face upwards; swapping from
      // and to would flip it.
      model.quad(
        point(to, 0.66, 0),
        point(to, 0.78, 0.03),
        point(from, 0.78, 0.03),
        point(from, 0.66, 0),
        pad,
      );
      model.quad(
        point(to, 0.78, 0.03),
        point(to, 0.88, -0.02),
        point(from, 0.88, -0.02),
        point(from, 0.78, 0.03),
        shaded(pad, 0.95),
      );
      model.quad(
        point(to, 0.88, -0.02),
        point(to, 0.87, -0.1),
        point(from, 0.87, -0.1),
        point(from, 0.88, -0.02),
        shaded(pad, 0.85),
      );
    }
    // The mat ends at 0.69 + 0.015 = 0.705, so the mark at 0.706 lies just clear of it.
    model.cylinder([0.2, 0.2], 0.006, material('#ffffff'), { y: HEIGHT - 0.014 }, 5);
    for (const z of [-0.13, 0.13]) model.bar([1.04, 0, z], [0.88, HEIGHT - 0.06, z], 0.018, BLACK);
    for (const up of [0.25, 0.5])
      model.bar([1.02 - up * 0.2, up, -0.13], [1.02 - up * 0.2, up, 0.13], 0.018, BLACK);
  });
}
