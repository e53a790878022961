import { turningGrid } from '../turning-grid.ts';
import { AROUND, landSide, MY_ZEZO, MY_ZEZO_START } from './state.ts';

function layOutLand(size: number) {
  const grid = turningGrid(MY_ZEZO, MY_ZEZO_START, size);
  // The ground reaches a little over the land around, or a line would shine through.
  return { ...grid, size, corners: grid.cornersAt(AROUND + 0.5), ground: grid.cornersAt(AROUND + 0.55) };
}

export type Land = ReturnType<typeof layOutLand>;

const lands = new Map<number, Land>();

/** Where the tiles of the city on screen are seen: its land grows with its score. */
export function land(): Land {
  const size = landSide();
  const known = lands.get(size) ?? layOutLand(size);
  lands.set(size, known);
  return known;
}
