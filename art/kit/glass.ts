import { type Material, material } from './material.ts';
import type { Model, Point } from './model.ts';
import { OFFICE_LIGHT } from './walls.ts';

/** Glass buildings of any shape, such as crystals, drums and twisted towers. */

export interface Glazing {
  tint?: string;
  /** Chance that a pane is lit. */
  lit?: number;
  light?: readonly string[];
}

export function tintedGlass(
  model: Model,
  { tint = '#4f9fc4', lit = 0.5, light = OFFICE_LIGHT }: Glazing = {},
): Material {
  const lamp =
    model.random() < lit
      ? { glow: model.pick(light), strength: 1 + 1.1 * model.random() }
      : { glow: '#2a4f86', strength: 0.09 };
  return material(tint, { pattern: 'glass', gloss: 0.5, chance: model.random(), ...lamp });
}

/**
 * Points of a regular polygon around the origin, starting at the front and going right. `columns` divides each side.
 */
export function ringOf(sides: number, radius: number, y: number, { columns = 1, turn = 0 } = {}): Point[] {
  const corner = (side: number): Point => {
    const angle = turn + (side / sides) * 2 * Math.PI;
    return [radius * Math.sin(angle), y, radius * Math.cos(angle)];
  };
  return Array.from({ length: sides * columns }, (_, step) => {
    const side = Math.floor(step / columns);
    return between(corner(side), corner(side + 1), (step % columns) / columns);
  });
}

/** Points of a square. It is aligned with the plot, unless turned. */
export function squareRing(width: number, y: number, { columns = 1, turn = 0 } = {}): Point[] {
  return ringOf(4, width * Math.SQRT1_2, y, { columns, turn: turn - Math.PI / 4 });
}

/** Panes between closed rings of the same length, from the bottom up. */
export function glassSkin(
  model: Model,
  rings: readonly (readonly Point[])[],
  glassOf: (step: number, level: number) => Material,
): void {
  rings.slice(1).forEach((above, level) => {
    const below = rings[level] as readonly Point[];
    below.forEach((left, step) => {
      const next = (step + 1) % below.length;
      const [right, topRight, topLeft] = [below[next], above[next], above[step]] as [Point, Point, Point];
      model.quad(left, right, topRight, topLeft, glassOf(step, level), true);
    });
  });
}

/** As seen from outside. */
export type Face = readonly [left: Point, right: Point, topRight: Point, topLeft: Point];

/** Divides a flat face into panes of about `width` × `floor`. */
export function glassFace(
  model: Model,
  [left, right, topRight, topLeft]: Face,
  [width, floor]: readonly [number, number],
  glassOf: () => Material,
): void {
  const rows = Math.max(1, Math.round(distance(left, topLeft) / floor));
  const columns = Math.max(
    1,
    Math.round(Math.max(distance(left, right), distance(topLeft, topRight)) / width),
  );
  const point = (column: number, row: number) =>
    between(between(left, right, column / columns), between(topLeft, topRight, column / columns), row / rows);
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const [a, b] = [point(column, row), point(column + 1, row)];
      model.quad(a, b, point(column + 1, row + 1), point(column, row + 1), glassOf(), true);
    }
  }
}

export function between(from: Point, to: Point, part: number): Point {
  return [
    from[0] + (to[0] - from[0]) * part,
    from[1] + (to[1] - from[1]) * part,
    from[2] + (to[2] - from[2]) * part,
  ];
}

function distance(from: Point, to: Point): number {
  return Math.hypot(to[0] - from[0], to[1] - from[1], to[2] - from[2]);
}
