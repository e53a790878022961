/*
 * Draws street furniture and small architectural pieces into a `Model`: paving, lamps, benches,
 * parasols, columns and flags. Apart from `paving`, which draws at the current origin, the
 * functions wrap their parts in `model.at` and measure from the ground at `place`. They keep no
 * state between calls.
 */
import { DARK, GOLD, type Material, material, PAVING, shaded, WHITE, WOOD } from './material.ts';
import type { FlatPoint, Model, Placement } from './model.ts';

/** The paved ground of a lot. */
export function paving(model: Model, [width, depth]: FlatPoint, stone = PAVING, height = 0.16): void {
  model.box([width, height, depth], stone);
}

export function streetLamp(model: Model, place: Placement, height = 3.6): void {
  model.at(place, () => {
    model.cylinder([0.22, 0.2], 0.4, DARK, {}, 8);
    model.cylinder([0.1, 0.08], height, DARK, {}, 8);
    const lantern = material('#fff2d2', { glow: '#ffd28a', strength: 3.2 });
    // `height` is the length of the post, not of the whole lamp: lantern and cap add 0.85, so the
    // default 3.6 ends at 4.45.
    model.cylinder([0.22, 0.34], 0.55, lantern, { y: height }, 8);
    model.cylinder([0.42, 0.05], 0.3, DARK, { y: height + 0.55 }, 8);
    // The glow belongs to the lantern's material and the light is added separately, so a new
    // colour has to be set in both.
    model.light(8, { y: height }, '#ffbd68', 1.15);
  });
}

export function bench(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([2, 0.12, 0.65], WOOD, { y: 0.5 });
    // The back is at negative z, so a sitter faces positive z; `square` chooses its turns
    // accordingly.
    model.box([2, 0.5, 0.1], WOOD, { y: 0.65, z: -0.34 });
    for (const x of [-0.8, 0.8]) model.box([0.12, 0.5, 0.6], DARK, { x });
  });
}

/** A table with chairs under a striped parasol. */
export function parasol(model: Model, color: string, place: Placement): void {
  const [panels, reach] = [8, 1.45];
  const edge = (panel: number): [number, number, number] => {
    const angle = (panel / panels) * 2 * Math.PI;
    return [reach * Math.cos(angle), 2.25, reach * Math.sin(angle)];
  };
  model.at(place, () => {
    model.cylinder(0.07, 2.5, WHITE, {}, 6);
    for (let panel = 0; panel < panels; panel++) {
      // Colours alternate, so the number of panels must stay even, or two equal ones would meet
      // where the circle closes.
      const cloth = material(panel % 2 ? '#f6efe0' : color);
      model.triangles([0, 2.9, 0, ...edge(panel + 1), ...edge(panel)], cloth);
    }
    model.cylinder(0.55, 0.08, WHITE, { y: 0.85 }, 12);
    for (const angle of [0.6, 2.7, 4.6]) {
      model.box([0.42, 0.5, 0.42], material(color), { x: Math.cos(angle), z: Math.sin(angle) });
    }
  });
}

/** A round column between two square stones. */
export function column(model: Model, [radius, height]: FlatPoint, stone: Material, place: Placement): void {
  model.at(place, () => {
    model.box([radius * 2.7, 0.22, radius * 2.7], stone);
    // The heights add up to `height`, which must exceed 0.6 to leave a shaft. At 4, the shaft
    // spans 0.22 to 3.62, the flare ends at 3.82 and the top stone fills 3.8 to 4.
    model.cylinder([radius * 1.08, radius * 0.88], height - 0.6, stone, { y: 0.22 }, 14);
    model.cylinder([radius * 0.9, radius * 1.3], 0.2, stone, { y: height - 0.38 }, 14);
    model.box([radius * 2.8, 0.2, radius * 2.8], stone, { y: height - 0.2 });
  });
}

export function flag(model: Model, height: number, color: string, place: Placement): void {
  const parts = 6;
  const width = 2.3 / parts;
  // Zero at part 0, which keeps the cloth on the pole. Adjacent strips use the same value at their
  // common edge, so the cloth stays closed.
  const wave = (part: number) => 0.22 * Math.sin(part * width * 4.2);
  model.at(place, () => {
    model.cylinder([0.09, 0.06], height, WHITE, {}, 6);
    model.ball(0.14, GOLD, { y: height }, 1);
    for (let part = 0; part < parts; part++) {
      const [start, end] = [part * width, (part + 1) * width];
      // The cosine follows the slope of the wave, so strips are shaded by their direction, with
      // factors from 0.75 to 1.25.
      const cloth = shaded(material(color), 1 + 0.25 * Math.cos(part * width * 4.2));
      model.quad(
        [start, height - 1.4, wave(part)],
        [end, height - 1.4, wave(part + 1)],
        [end, height - 0.05, wave(part + 1)],
        [start, height - 0.05, wave(part)],
        cloth,
      );
    }
  });
}
