import { villageLanes, vPaths } from '../../../../../records/worlds/village/land.ts';
import type { Cell } from '../../../../../records/worlds/village/layout.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { moverAt, rotatedDirection, vP } from '../places.ts';
import { placeOn, type Route, routeAlong } from '../routes.ts';

/** Junctions of roads and lanes. */
const MAPLE: Cell = [24, 9];
const WILLOW: Cell = [22, 21];
const OAK: Cell = [25, 37];
const EAST: Cell = [46, 21];
const STRIP: Cell = [41, 43.4];
const SOUTH: Cell = [21, 47];
const WEST: Cell = [1, 37];
const EDGE: Cell = [0, 9];

/** Around the lake, and past Maple Hollow and Oak Ridge. */
const LAKESIDE = roundTrip(WILLOW, EAST, STRIP, SOUTH, OAK);
const WESTERN = roundTrip(EDGE, MAPLE, WILLOW, OAK, WEST);

interface Vehicle {
  code: string;
  trip: Route;
  /** In cells a second, and its position at the start in cells. */
  speed: number;
  from: number;
}

const VEHICLES: readonly Vehicle[] = [
  { code: 'v_tractor', trip: LAKESIDE, speed: 0.5, from: 3 },
  { code: 'v_wagon', trip: LAKESIDE, speed: 0.5, from: 2.35 },
  { code: 'v_pickup', trip: WESTERN, speed: 0.95, from: 20 },
  { code: 'v_hatch', trip: backwards(LAKESIDE), speed: 1, from: 60 },
  { code: 'v_pickup', trip: LAKESIDE, speed: 0.9, from: 70 },
  { code: 'v_hatch', trip: backwards(WESTERN), speed: 0.9, from: 10 },
];

export function traffic(seconds: number): Moving[] {
  return VEHICLES.map(({ code, trip, speed, from }) => {
    const { u, v, du, dv } = placeOn(trip, (from + speed * seconds) % trip.length, 0.2);
    const [a, b] = rotatedDirection(du, dv);
    const sixteenth = (Math.round((8 * Math.atan2(-b, a)) / Math.PI) + 16) % 16;
    const draw = (surface: Surface, x: number, y: number) => {
      spr(surface, `${code}_${sixteenth}`, x, y);
      if (lamplight() && code !== 'v_wagon')
        shine(surface, glowImg(255, 208, 130), 0.5 * lamplight(), ...vP(u + 0.7 * du, v + 0.7 * dv), 50, 25);
    };
    return moverAt([u, v], draw, { nearer: 0.3, height: 40 });
  });
}

/** Leads from each stop to the next, and back to the first. */
function roundTrip(...stops: Cell[]) {
  const parts = stops.map((stop, index) => pathBetween(stop, stops[(index + 1) % stops.length] as Cell));
  return routeAlong(parts, true);
}

function backwards(trip: Route): Route {
  return { ...trip, points: trip.points.toReversed() };
}

/** The part of a road or lane between two places. */
function pathBetween(from: Cell, to: Cell) {
  const parts = [...vPaths(), ...villageLanes()].map((path) => {
    const [start, end] = [nearest(path, from), nearest(path, to)];
    const part =
      start.index < end.index
        ? path.slice(start.index, end.index + 1)
        : path.slice(end.index, start.index + 1).toReversed();
    return { part, away: start.away + end.away };
  });
  return parts.reduce((best, each) => (each.away < best.away ? each : best)).part;
}

function nearest(path: readonly Cell[], [u, v]: Cell) {
  const away = path.map(([x, y]) => Math.hypot(x - u, y - v));
  const least = Math.min(...away);
  return { index: away.indexOf(least), away: least };
}
