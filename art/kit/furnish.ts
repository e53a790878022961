import type { Model } from './model.ts';

/** Rooms have tiles of 0.85 m, and such a tile is drawn half a plot wide. */
const TILE = 0.85;
const ROOM_SCALE = 8 / TILE;

/** A piece of furniture in real metres; its front looks towards +x and it stands in the middle of its tiles. */
export function inRoom(model: Model, draw: () => void): void {
  model.lot = 5;
  model.at({ scale: ROOM_SCALE }, draw);
}

/** The same for gardens of designed houses. Shadows and light are seen as far as `reach` from the middle. */
export function inGarden(model: Model, reach: number, draw: () => void): void {
  inRoom(model, draw);
  model.lot = reach * ROOM_SCALE;
}
