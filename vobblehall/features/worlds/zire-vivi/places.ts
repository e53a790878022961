import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import { PARK_SIDE, PARK_START } from '../../../../records/worlds/zire-vivi/ground.ts';
import type { ParkItem } from '../../../../records/worlds/zire-vivi/park.ts';
import { type Cell, rotatableGrid } from '../rotatable-grid.ts';
import { SURROUNDING_CELLS } from './around.ts';
import { PARK, ZIRE_VIVI } from './state.ts';

export const {
  turned: pkR,
  project: pkP,
  depth: pkD,
  facingOf,
  cornersAt,
  onGround,
  layOut,
  objectAt,
  moverAt,
  quartersOnScreen,
} = rotatableGrid(ZIRE_VIVI, PARK_START, PARK_SIDE);

export const CORNERS = cornersAt(SURROUNDING_CELLS + 0.5);
/** The ground overlaps the land around it, as there would be a visible seam. */
export const GROUND = cornersAt(SURROUNDING_CELLS + 0.55);

export const GATE_MIDDLE: Cell = [23.5, PARK_SIDE - 0.45];

export interface Built {
  item: ParkItem;
  entry: ParkCatalogItem;
}

export function builtOf(kind: ParkCatalogItem['kind']): Built[] {
  return (PARK.view?.items ?? []).flatMap((item) => {
    const entry = PARK.byCode.get(item.code);
    return entry?.kind === kind ? [{ item, entry }] : [];
  });
}

export function middleOf({ item, entry }: Built): Cell {
  return [item.x + (entry.w - 1) / 2, item.y + (entry.h - 1) / 2];
}
