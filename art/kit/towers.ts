/*
 * Makes ground plans and raises walls from them. `roundPlan` and `roundedPlan` create a ring of
 * corners and `scaledPlan` shrinks or turns it; `prism` then makes a solid block and `glazing` a
 * band of glass, both joining each corner to the next and the last to the first. The corner order
 * decides which way the walls face, so a new plan must keep it. Callers stack floors by passing
 * `y`.
 */
import { type Material, material, STEEL } from './material.ts';
import type { FlatPoint, Model, Point } from './model.ts';
import { OFFICE_LIGHT } from './walls.ts';

/** Towers with any ground plan, built floor by floor. */

/** Corners as [x, z], anticlockwise seen from above, starting at the front. */
export type Plan = readonly FlatPoint[];

export function roundPlan([x, z]: FlatPoint, sides: number): Plan {
  return Array.from({ length: sides }, (_, side): FlatPoint => {
    // Angle 0 points to the front and grows towards the right: four sides with [5, 3] give [0, 3],
    // [5, 0], [0, -3] and [-5, 0], apart from rounding.
    const angle = (side / sides) * 2 * Math.PI;
    return [x * Math.sin(angle), z * Math.cos(angle)];
  });
}

/** A rectangle with a radius for each corner: front right, back right, back left, front left. */
export function roundedPlan([width, depth]: FlatPoint, radii: readonly number[], steps = 6): Plan {
  return radii.flatMap((radius, corner) => {
    const [right, front] = [corner < 2 ? 1 : -1, corner % 3 ? -1 : 1];
    const center: FlatPoint = [right * (width / 2 - radius), front * (depth / 2 - radius)];
    // A radius up to 0.1 yields a single point, the true corner, since the reach of radius * √2 at
    // 45 degrees cancels the inset. Larger ones yield `steps` + 1 points, so plans with different
    // radii may differ in length.
    const count = radius > 0.1 ? steps : 0;
    return Array.from({ length: count + 1 }, (_, step): FlatPoint => {
      const angle = (corner + (count ? step / count : 0.5)) * (Math.PI / 2);
      const reach = count ? radius : radius * Math.SQRT2;
      return [center[0] + reach * Math.sin(angle), center[1] + reach * Math.cos(angle)];
    });
  });
}

/**
 * Keeps the number and order of corners, so the result can serve as `upper` in `GlazingStyle`. A
 * positive turn moves the front towards the right.
 */
export function scaledPlan(plan: Plan, scale: number, turn = 0): Plan {
  const [sine, cosine] = [Math.sin(turn) * scale, Math.cos(turn) * scale];
  return plan.map(([x, z]): FlatPoint => [x * cosine + z * sine, z * cosine - x * sine]);
}

/** A block with this ground plan. */
export function prism(model: Model, plan: Plan, y: number, height: number, wall: Material, top = wall): void {
  const above = y + height;
  plan.forEach(([x, z], index) => {
    const [nextX, nextZ] = plan[(index + 1) % plan.length] as FlatPoint;
    model.quad([x, y, z], [nextX, y, nextZ], [nextX, above, nextZ], [x, above, z], wall);
    // The top is a fan around the origin, so the plan has to surround it. The block has no
    // underside.
    model.triangles([x, above, z, nextX, above, nextZ, 0, above, 0], top);
  });
}

export interface GlazingStyle {
  readonly tint: string;
  readonly pane?: number;
  /**
   * Share of lit panes on an ordinary floor; exactly 1 also switches off the variation between
   * floors.
   */
  readonly lit?: number;
  readonly light?: readonly string[];
  /** Thin vertical bars between the panes. */
  readonly bars?: Material | undefined;
  /** The plan of the upper edge, if it differs. */
  readonly upper?: Plan;
}

/** Glass walls around a floor. The upper edge may be rotated or smaller. */
export function glazing(model: Model, plan: Plan, y: number, height: number, style: GlazingStyle): void {
  const { tint, pane = 1.2, lit = 0.5, light = OFFICE_LIGHT, bars, upper = plan } = style;
  const mood = model.random();
  // One draw sets the mood of the whole floor: below 0.18 it is almost fully lit, above 0.85
  // almost dark, and otherwise `lit` applies.
  const chance = lit === 1 ? 1 : mood < 0.18 ? 0.95 : mood > 0.85 ? 0.12 : lit;
  plan.forEach((from, index) => {
    const next = (index + 1) % plan.length;
    const [to, above, aboveNext] = [plan[next], upper[index], upper[next]] as [
      FlatPoint,
      FlatPoint,
      FlatPoint,
    ];
    // Rounds to whole panes: an edge of 5 with `pane` 1.2 gives 4 panes of 1.25. Short edges of
    // round plans still get one.
    const panes = Math.max(1, Math.round(Math.hypot(to[0] - from[0], to[1] - from[1]) / pane));
    for (let column = 0; column < panes; column++) {
      const foot = (part: number) => between(from, to, part / panes, y);
      // The upper edge is divided into as many parts as the lower one, so panes lean or taper
      // without gaps. `upper` needs a corner for each one in `plan`.
      const head = (part: number) => between(above, aboveNext, part / panes, y + height);
      const isLit = model.random() < chance;
      const lamp = isLit
        ? { glow: model.pick(light), strength: 1 + 1.1 * model.random() }
        : { glow: '#2a4f86', strength: 0.09 };
      const glass = material(tint, { pattern: 'glass', gloss: 0.5, chance: model.random(), ...lamp });
      model.quad(foot(column), foot(column + 1), head(column + 1), head(column), glass, true);
      // Just the starting side gets a bar, because the next pane or wall supplies the other.
      if (bars) model.bar(foot(column), head(column), 0.07, bars, 4);
    }
  });
}

function between(from: FlatPoint, to: FlatPoint, part: number, y: number): Point {
  return [from[0] + (to[0] - from[0]) * part, y, from[1] + (to[1] - from[1]) * part];
}

/** A spire with a red warning light. */
export function needle(model: Model, radius: number, height: number, y: number, metal = STEEL): void {
  // The lower 45 percent and upper 55 percent meet at one height: a needle of 20 changes at 9
  // above `y`, where it steps in from 0.55 to 0.4 of the radius.
  model.cylinder([radius, radius * 0.55], height * 0.45, metal, { y }, 10);
  model.cylinder([radius * 0.4, 0.05], height * 0.55, metal, { y: y + height * 0.45 }, 8);
  model.ball(0.2, material('#d8352a', { glow: '#ff4030', strength: 3.2 }), { y: y + height }, 1);
}
