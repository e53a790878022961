import { rotatableGrid } from '../rotatable-grid.ts';
import { landSide, MY_ZEZO, MY_ZEZO_START, SURROUNDING_TILES } from './state.ts';

function createLand(size: number) {
  const grid = rotatableGrid(MY_ZEZO, MY_ZEZO_START, size);
  // The ground overlaps the land around it, as there would be a visible seam.
  return {
    ...grid,
    size,
    corners: grid.cornersAt(SURROUNDING_TILES + 0.5),
    ground: grid.cornersAt(SURROUNDING_TILES + 0.55),
  };
}

export type Land = ReturnType<typeof createLand>;

const lands = new Map<number, Land>();

/** The geometry of the land on screen. Land grows with the city's score. */
export function land(): Land {
  const size = landSide();
  const cached = lands.get(size) ?? createLand(size);
  lands.set(size, cached);
  return cached;
}
