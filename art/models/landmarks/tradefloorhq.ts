import { type Glazing, glassSkin, ringOf, tintedGlass } from '../../kit/glass.ts';
import { type Material, material, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement, Point } from '../../kit/model.ts';
import { frontGardens, square } from '../../kit/square.ts';
import { bush } from '../../kit/trees.ts';
import { WARM_LIGHT } from '../../kit/walls.ts';

/** A link is a tube along an oval: two semicircles joined by straight sides. */
const BEND = 7.6;
const SIDE = 10;
const TUBE = 3;
const BEND_PARTS = 16;
const SIDE_PARTS = 4;
const NEXT_LINK = 2 * BEND + SIDE - 2 * TUBE;
const ORANGE = material('#f08a3c', { gloss: 0.4, glow: '#ff8a2a', strength: 0.45 });
const GILT = material('#f6c144', { gloss: 0.7, glow: '#ffac26', strength: 0.45 });

/** A chain of three upright links, which are office buildings. */
export default function tradeFloor(model: Model): void {
  square(model);
  model.at({ x: -3, z: -3 }, () => {
    const roof = drawHall(model);
    drawLink(model, { tint: '#2f7fc0' }, WHITE, { y: roof + 3, turn: 0 });
    drawLink(model, { tint: '#e07a34' }, GILT, { y: roof + 3 + NEXT_LINK, turn: Math.PI / 2 });
    drawLink(model, { tint: '#2f7fc0' }, WHITE, { y: roof + 3 + 2 * NEXT_LINK, turn: 0 });
  });
  frontGardens(model, 18.4, [12, 5.8]);
}

interface Stop {
  readonly x: number;
  readonly y: number;
  /** Direction away from the middle of the link. */
  readonly out: FlatPoint;
}

/** Points around the oval, starting on its right side and going over the top. */
function linkPath(): Stop[] {
  return [0, Math.PI].flatMap((start) => {
    const up = start ? -1 : 1;
    const bend = Array.from({ length: BEND_PARTS }, (_, part): Stop => {
      const angle = start + (part / BEND_PARTS) * Math.PI;
      const out = [Math.cos(angle), Math.sin(angle)] as const;
      return { x: BEND * out[0], y: BEND * out[1] + (up * SIDE) / 2, out };
    });
    const side = Array.from({ length: SIDE_PARTS }, (_, part): Stop => {
      return { x: -up * BEND, y: up * SIDE * (0.5 - part / SIDE_PARTS), out: [-up, 0] };
    });
    return [...bend, ...side];
  });
}

function drawLink(model: Model, glazing: Glazing, frame: Material, place: Placement): void {
  const sides = 10;
  const rings = linkPath().map(({ x, y, out }) =>
    ringOf(sides, TUBE, 0, { turn: Math.PI / sides }).map(
      ([across, , along]): Point => [x + out[0] * across, y + out[1] * across, along],
    ),
  );
  const closed = [...rings, rings[0] as Point[]];
  model.at(place, () => {
    glassSkin(model, closed, () => tintedGlass(model, { lit: 0.55, ...glazing }));
    for (const [index, ring] of rings.entries()) {
      const next = closed[index + 1] as Point[];
      for (const [step, point] of ring.entries()) {
        model.bar(point, ring[(step + 1) % sides] as Point, index % 2 ? 0.12 : 0.26, frame, 5);
        if (step % 5 === 0 || step % 5 === 4) model.bar(point, next[step] as Point, 0.22, frame, 5);
      }
    }
  });
}

/** Round trading floors with roof gardens. Returns the height of the upper roof. */
function drawHall(model: Model): number {
  const lawn = material('#6fa84e', { pattern: 'lawn', size: 1 });
  model.cylinder([18.2, 17.4], 0.8, WHITE, {}, 48);
  let top = 0.8;
  for (const [radius, height] of [
    [16.4, 5.4],
    [12.4, 4],
  ] as const) {
    const rings = [top, top + height].map((y) => ringOf(40, radius, y));
    glassSkin(model, rings, () => tintedGlass(model, { tint: '#3f93b8', lit: 0.92, light: WARM_LIGHT }));
    for (const [x, , z] of ringOf(20, radius + 0.1, 0))
      model.bar([x, top, z], [x, top + height, z], 0.24, WHITE, 6);
    top += height;
    model.cylinder(radius + 1, 0.8, ORANGE, { y: top - 0.2 }, 48);
    model.cylinder(radius + 0.5, 0.1, lawn, { y: top + 0.6 }, 48);
    for (let shrub = 0; shrub < 16; shrub++) {
      const angle = (shrub / 16) * 2 * Math.PI + 0.2;
      bush(model, {
        x: radius * 0.92 * Math.sin(angle),
        y: top + 0.6,
        z: radius * 0.92 * Math.cos(angle),
        scale: 0.62,
      });
    }
  }
  for (const [x, , z] of ringOf(8, 19, 0)) model.light(9, { x, y: 3, z }, '#ffbe70', 1.2);
  return top + 0.6;
}
