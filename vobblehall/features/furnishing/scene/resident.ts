/** The player in an open home, who walks around and uses furniture. Other players don't see them. */
import { cellsOf } from '../../../../records/furnishing/layout.ts';
import { AHEAD, type Plan, pathBetween, type Tile } from '../../indoors/path.ts';
import { seatOf, type Walker, walk, walkTo } from '../../indoors/walking.ts';
import type { RoomState, StandingPiece } from '../room.ts';
import { type PiecePosition, PLACES } from './actions.ts';
import { covers, isSeat, planOf } from './plan.ts';
import { frontOf, rotatedFront, rR } from './turns.ts';

export interface Resident extends Walker {
  h: string;
  /** The piece that the player walks to or uses. */
  on?: StandingPiece | undefined;
  place?: PiecePosition | undefined;
}

export function newResident(h: string, room: RoomState): Resident {
  const plan = planOf(room);
  const door = { x: room.N - 1, y: Math.floor(room.N / 2) };
  const { x, y } = nearestFloor(room, plan, door) ?? door;
  return { h, x, y, to: { x, y }, route: [], front: 'nx', walked: 0 };
}

/** Walks to a cell, or to a piece to use it. Returns false if there is no path. */
export function roomWalk(room: RoomState, me: Resident, to: Tile, piece?: StandingPiece) {
  const plan = planOf(room);
  const { x, y, to: entry, place } = me;
  // A player who uses a piece leaves it where they entered.
  if (place) Object.assign(me, { x: entry.x, y: entry.y });
  const isOnTheWay = piece ? walkToPiece(room, plan, me, piece) : walkTo(plan, me, to);
  Object.assign(me, { x, y });
  if (!isOnTheWay) return false;
  if (place) me.route.unshift({ x: entry.x, y: entry.y });
  me.on = piece;
  me.place = piece && PLACES[piece.code];
  if (piece && me.place) me.route.push(pointOf(room, piece, me.place));
  return true;
}

function walkToPiece(room: RoomState, plan: Plan, me: Resident, piece: StandingPiece) {
  const cells = cellsOf(room.catalogue, piece);
  const goal = middleOf(room, piece);
  const place = PLACES[piece.code];
  if (place) Object.assign(goal, pointOf(room, piece, place));
  else if (!isSeat(piece)) {
    const [x, y] = AHEAD[frontOf(piece.r)];
    Object.assign(goal, { x: goal.x + x * (cells.w / 2 + 0.5), y: goal.y + y * (cells.d / 2 + 0.5) });
  }
  const around = tilesOf({ gx: cells.gx - 1, gy: cells.gy - 1, w: cells.w + 2, d: cells.d + 2 });
  const near = around.filter((tile) => covers(room, piece, tile) === isSeat(piece) && isBeside(cells, tile));
  near.sort((one, other) => distance(one, goal) - distance(other, goal));
  const tile = near.find((each) => plan.canStand(each.x, each.y) && pathBetween(plan, rounded(me), each));
  return Boolean(tile && walkTo(plan, me, tile));
}

/** Excludes tiles that only touch a corner. */
function isBeside({ gx, gy, w, d }: ReturnType<typeof cellsOf>, { x, y }: Tile) {
  return (x >= gx && x < gx + w) || (y >= gy && y < gy + d);
}

/** Moves the player on. They step aside if furniture is placed on their tile, and get up if theirs is removed. */
export function live(room: RoomState, me: Resident, seconds: number) {
  const plan = planOf(room);
  const { on } = me;
  const isGone = on && !room.items.includes(on);
  if (isGone || !plan.canStand(me.to.x, me.to.y)) standUp(room, plan, me);
  walk(plan, me, seconds);
  if (me.route.length || !me.on || seatOf(plan, me)) return;
  me.front = me.place ? rotatedFront(me.place.front, me.on.r) : towards(me, middleOf(room, me.on));
}

function standUp(room: RoomState, plan: Plan, me: Resident) {
  const floor = nearestFloor(room, plan, me.to);
  if (floor) Object.assign(me, { to: floor, route: [floor] });
  Object.assign(me, { on: undefined, place: undefined });
}

function nearestFloor({ N }: RoomState, plan: Plan, from: Tile): Tile | undefined {
  return tilesOf({ gx: 0, gy: 0, w: N, d: N })
    .filter(({ x, y }) => plan.canStand(x, y) && !plan.seatAt(x, y))
    .sort((one, other) => distance(one, from) - distance(other, from))[0];
}

function tilesOf({ gx, gy, w, d }: ReturnType<typeof cellsOf>): Tile[] {
  return Array.from({ length: w * d }, (_, at) => ({ x: gx + (at % w), y: gy + Math.floor(at / w) }));
}

/** Returns the position at which a player is drawn in the middle of a piece. */
function middleOf({ catalogue }: RoomState, piece: StandingPiece): Tile {
  const { gx, gy, w, d } = cellsOf(catalogue, piece);
  return { x: gx + w / 2 - 0.5, y: gy + d / 2 - 0.5 };
}

function pointOf(room: RoomState, piece: StandingPiece, place: PiecePosition): Tile {
  const [x, y] = rR(place.x, place.y, piece.r, 0);
  const middle = middleOf(room, piece);
  return { x: middle.x + x, y: middle.y + y };
}

function rounded({ x, y }: Tile): Tile {
  return { x: Math.round(x), y: Math.round(y) };
}

function distance(one: Tile, other: Tile) {
  return Math.hypot(one.x - other.x, one.y - other.y);
}

function towards(from: Tile, to: Tile) {
  const [x, y] = [to.x - from.x, to.y - from.y];
  return Math.abs(x) > Math.abs(y) ? (x > 0 ? 'px' : 'nx') : y > 0 ? 'pz' : 'nz';
}
