import type { Model } from './model.ts';

/** Metres of a room's tile. It is drawn half a plot wide. */
const TILE = 0.85;
const ROOM_SCALE = 8 / TILE;

/** Draws furniture in real metres. Its front faces +x, and its origin is the middle of its tiles. */
export function inRoom(model: Model, draw: () => void): void {
  model.lot = 5;
  model.at({ scale: ROOM_SCALE }, draw);
}

/** Like `inRoom`, for gardens of designed houses. Shadows and light reach up to `reach` metres from the middle. */
export function inGarden(model: Model, reach: number, draw: () => void): void {
  inRoom(model, draw);
  model.lot = reach * ROOM_SCALE;
}
