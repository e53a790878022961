/** Rooms belong to a building, and move with it. */
import type { Floor } from '../../../records/furnishing/home.ts';
import type { PlacedPiece } from '../../../records/furnishing/layout.ts';
import { type Call, ending, type Reading } from '../../define.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { type BuiltPlot, frontOf } from '../plots/buildings.ts';
import { isOpen } from '../plots/construction.ts';
import type { Point } from '../plots/ground.ts';
import { takeArtDown } from './shown-art.ts';

export interface SavedRoom {
  wall: string;
  floor: Floor;
  saved: number;
}

/** The finished home on a plot. */
export async function homeAt(call: Reading, { x, y }: Point) {
  const plot =
    await call.one<BuiltPlot>`select * from plots where x = ${x} and y = ${y} and item is not null`;
  const front = plot && (await frontOf(call, plot));
  if (!front?.building || !isOpen(front, call.now)) return undefined;
  if (itemByCode.get(front.item)?.kind !== 'home') return undefined;
  return { ...front, building: front.building };
}

export function savedRoom(call: Reading, building: number) {
  return call.one<SavedRoom>`select wall, floor, saved from home_rooms where building = ${building}`;
}

export function piecesIn(call: Reading, building: number) {
  return call.all<PlacedPiece & { code: string }>`select id, code, gx, gy, turn as r from furniture
    where home = ${building} order by id`;
}

/** Puts all furniture and art back into the owner's storage. */
export async function emptyRoom(call: Call, building: number) {
  await call.all`update furniture set home = null, gx = null, gy = null, turn = null where home = ${building}`;
  await takeArtDown(call, building);
}

async function leave(call: Call, { building }: { building: number | null }) {
  if (building === null) return;
  await emptyRoom(call, building);
  await call.all`delete from home_rooms where building = ${building}`;
}

export const rooms = ending({ handOver: leave, end: leave });
