/*
 * Turns a ride's course into rails, supports, lights and a platform. `besideTrack` is the base of
 * nearly everything here: it asks the course for a place and moves it sideways and up, and the
 * other functions walk along the lap in steps and join the points it returns. They all read the
 * same course, so parts drawn by separate calls line up. `station` is the exception, as it knows
 * nothing of the course and is put where its caller says.
 */
import type { TrackRide } from '../../../records/coaster-courses.ts';
import { lapOf, onTrack } from '../../../records/coaster-runs.ts';
import { GILT, litPaint } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { CONCRETE, CREAM, type Material, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';

/** Shared parts of roller coasters and the mini train. */

export interface Rails {
  readonly rail: Material;
  readonly tie: Material;
  /** Distance of each rail from the middle, and its thickness. */
  readonly half: number;
  readonly thick: number;
  /** A supporting tube below the rails. */
  readonly spine?: Material;
}

/** A point beside the track: `side` metres to its right, and `up` above it. */
export function besideTrack(ride: TrackRide, metres: number, side = 0, up = 0): Point {
  const { place } = onTrack(ride, metres);
  // The direction comes from two points 0.7 m before and after. At the start of the lap this asks
  // for a place at -0.7, so `onTrack` must accept distances a little outside the lap.
  const [ahead, behind] = [onTrack(ride, metres + 0.7).place, onTrack(ride, metres - 0.7).place];
  // Height is left out, so the sideways step is level even on a slope. The two points must differ
  // in x or z, or the length is 0 and the result is NaN. For a track that runs towards +x, the
  // right is +z.
  const [x, z] = [ahead[0] - behind[0], ahead[2] - behind[2]];
  const length = Math.hypot(x, z);
  return [place[0] - (z / length) * side, place[1] + up, place[2] + (x / length) * side];
}

export function layRails(model: Model, ride: TrackRide, { rail, tie, half, thick, spine }: Rails): void {
  const { metres } = lapOf(ride);
  // Rounding the number of steps, and not their length, makes the last piece end exactly at the
  // end of the lap. A lap of 101 m gets 51 pieces of about 1.98 m.
  const steps = Math.round(metres / 2);
  for (let step = 0; step < steps; step++) {
    const [from, to] = [(step / steps) * metres, ((step + 1) / steps) * metres];
    for (const side of [-half, half])
      model.bar(besideTrack(ride, from, side), besideTrack(ride, to, side), thick, rail, 6);
    model.bar(besideTrack(ride, from, -half, -0.3), besideTrack(ride, from, half, -0.3), 0.26, tie, 4);
    if (spine) model.bar(besideTrack(ride, from, 0, -1.3), besideTrack(ride, to, 0, -1.3), 0.6, spine, 8);
  }
}

/** Steel posts. Where the track is high, they stand in pairs that lean against each other. */
export function drawPosts(model: Model, ride: TrackRide, paint: Material, apart = 9, below = 1.6): void {
  const { metres } = lapOf(ride);
  // `apart` must be more than 0, or the loop would not end.
  for (let at = 2; at < metres - 4; at += apart) {
    const top = besideTrack(ride, at, 0, -below);
    // Where the track is this close to the ground, there is no room for a post.
    if (top[1] < 1.4) continue;
    // A top at 20 m puts the feet 3.2 m to each side. At 13 m or less the spread is 0, which also
    // selects the single post below.
    const spread = top[1] > 13 ? 0.16 * top[1] : 0;
    for (const side of spread ? [-spread, spread] : [0]) {
      const [x, , z] = besideTrack(ride, at, side);
      model.bar([x, 0, z], top, [0.75, 0.5], paint, 8);
      model.cylinder(1.15, 0.9, CONCRETE, { x, z }, 10);
    }
    if (!spread) continue;
    // Both legs lean from a foot at `spread` to the same top, so halfway up they are at half the
    // spread. The crossbar must use the same half for both, or its ends would miss the legs.
    const [left, right] = [-0.5, 0.5].map((part): Point => {
      const [x, , z] = besideTrack(ride, at, part * spread);
      return [x, top[1] / 2, z];
    }) as [Point, Point];
    model.bar(left, right, 0.32, paint, 6);
  }
}

/** Wooden crossed beams below the whole track. */
export function drawTrestle(model: Model, ride: TrackRide, wood: Material, half = 2.2): void {
  const { metres } = lapOf(ride);
  const bents = Math.round(metres / 4.2);
  for (let bent = 0; bent < bents; bent++) {
    // `more` of 1 gives the same side of the next bent. For the last bent that is the end of the
    // lap.
    const at = (more: number, side: number) =>
      besideTrack(ride, ((bent + more) / bents) * metres, side * half, -0.7);
    const [left, right] = [at(0, -1), at(0, 1)];
    for (const [x, y, z] of [left, right]) model.bar([x, 0, z], [x, Math.max(0.3, y), z], 0.3, wood, 5);
    // Low bents get two posts and no bracing.
    if (left[1] < 3) continue;
    model.bar([left[0], 0.4, left[2]], right, 0.17, shaded(wood, 0.85), 4);
    for (const [[x, y, z], [toX, toY, toZ]] of [
      [left, at(1, -1)],
      [right, at(1, 1)],
    ] as const) {
      // One level for about 6 m of height, and at least one. A post of 14 m gets two levels of 7
      // m. The next post is split into the same number of levels by its own height, so the beams
      // follow the slope of the track.
      const levels = Math.max(1, Math.round(y / 6));
      for (let level = 0; level < levels; level++) {
        const [low, high] = [level / levels, (level + 1) / levels];
        model.bar([x, y * high, z], [toX, toY * high, toZ], 0.2, wood, 4);
        // The diagonals change direction with each level and each bent, which gives a zigzag.
        if ((bent + level) % 2) model.bar([x, y * low, z], [toX, toY * high, toZ], 0.16, wood, 4);
        else model.bar([x, y * high, z], [toX, toY * low, toZ], 0.16, wood, 4);
      }
    }
  }
}

export function hangBulbs(
  model: Model,
  ride: TrackRide,
  colors: readonly string[],
  side: number,
  up = 0.5,
): void {
  const { metres } = lapOf(ride);
  // The spacing is fixed and not fitted to the lap, so the last gap can be shorter: 100 m gets 28
  // bulbs, the last at 97.2 m.
  for (let bulb = 0; bulb * 3.6 < metres; bulb++) {
    const [x, y, z] = besideTrack(ride, bulb * 3.6, side, up);
    const color = cycle(colors, bulb);
    model.ball(0.42, material(color, { glow: color, strength: 3 }), { x, y, z }, 1);
  }
}

/** `count` lamps above the track. */
export function lightTrack(model: Model, ride: TrackRide, color: string, count = 14): void {
  const { metres } = lapOf(ride);
  for (let lamp = 0; lamp < count; lamp++) {
    const [x, y, z] = besideTrack(ride, (lamp / count) * metres, 2, 4);
    // The height is capped, so over a track at 30 m the lamp is at 20 and not at 34.
    model.light(15, { x, y: Math.min(y, 20), z }, color, 1.1);
  }
}

/** A platform behind the rails with a striped roof. It is too low to hide the cars. */
export function station(model: Model, color: string, length: number, place: Placement): void {
  const [paint, white] = [litPaint(color, 0.6), litPaint('#fbf4e4', 0.7)];
  const lamp = material('#ffe2ae', { glow: '#ffb24a', strength: 2.4 });
  model.at(place, () => {
    model.box([length, 1.9, 5], material('#d8c7a4', { pattern: 'plank', size: 0.8 }));
    model.box([length, 0.25, 0.5], GILT, { y: 1.9, z: 2.3 });
    for (const x of [-0.5, -0.17, 0.17, 0.5])
      for (const z of [-2, 1.6]) model.cylinder(0.24, 4.6, WHITE, { x: x * (length - 1), y: 1.9, z }, 8);
    // The roof is 1.6 longer than the platform, and the stripes are fitted to it. A length of 28
    // gives 14 stripes of about 2.11.
    const stripes = Math.round(length / 2);
    for (let stripe = 0; stripe < stripes; stripe++) {
      const x = ((stripe + 0.5) / stripes - 0.5) * (length + 1.6);
      const cloth = stripe % 2 ? white : paint;
      model.box([(length + 1.6) / stripes, 0.35, 5.6], cloth, { x, y: 6.5 });
      model.box([(length + 1.6) / stripes, 0.9, 0.2], shaded(cloth, 0.9), { x, y: 5.8, z: 2.8 });
    }
    // The panes reach a little further forward than the wall at -2.3, so they show in front of it.
    for (let pane = 0; pane < 4; pane++)
      model.box([length / 6, 1.7, 0.2], lamp, { x: (pane - 1.5) * (length / 4.4), y: 3, z: -2.2 });
    model.box([length - 1, 4.2, 0.15], CREAM, { y: 1.9, z: -2.3 });
    for (const x of [-0.3, 0.3]) model.light(11, { x: x * length, y: 4.6, z: 3 }, '#ffb85a', 1.3);
  });
}
