import { storeysOf } from '../../../../records/houses/house-design.ts';
import type { LakesLotState } from '../../../../records/worlds/lakes/lakes.ts';
import { type LakesLot, LOTS, LS, lkLot } from '../../../../records/worlds/lakes/layout.ts';
import { objectsIn, paintObjects, type StaticObject } from '../../../map/buildings/static-objects.ts';
import type { Bounds, Follow } from '../../../map/pictures/cached-layer.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import { STOREY } from '../../houses/drawing/grid.ts';
import { byDepth } from '../rotatable-grid.ts';
import { drawBoard } from '../surroundings/board.ts';
import { drawHouse } from './house-pictures.ts';
import { lkP } from './places.ts';
import { hasHouseBuilder, LK, lkData, plotOfLot, storeyShown } from './state.ts';
import { lkStatic } from './woods.ts';

/** The zoom from which houses are open, and show their rooms. */
const OPEN_FROM_ZOOM = 1.25;

function lotThings(lot: LakesLot, isOpen: boolean): StaticObject[] {
  const { id, u0, v0 } = lot;
  const state = lkData(id);
  const [x, y] = lkP(u0 + LS / 2 - 0.5, v0 + LS / 2 - 0.5);
  const [cornerX, cornerY] = lkP(u0 - 0.5, v0 - 0.5);
  const depth = u0 + v0 + LS - 1;
  if (!state) return LK.d && hasHouseBuilder() ? [saleSign(lot)] : [];
  const { design } = state;
  if (!design) return [];
  const storey = isOpen ? storeyShown(id) : undefined;
  const draw = (surface: Surface) => drawHouse(surface, design, storey, cornerX, cornerY);
  const tall = 300 + STOREY * storeysOf(design).length;
  return [{ depth, x, y, wide: 400, tall, plot: plotOfLot(lot), draw }];
}

function saleSign(lot: LakesLot): StaticObject {
  const { u0, v0, face } = lot;
  const [u, v] =
    face === 'e' ? [u0 + LS - 0.8, v0 + 3] : face === 's' ? [u0 + 3, v0 + LS - 0.8] : [u0 + 3, v0 + 0.4];
  const [x, y] = lkP(u, v);
  const draw = (surface: Surface) => drawBoard(surface, x, y, 'FOR SALE', 1.3);
  return { depth: u + v, x, y, wide: 60, tall: 80, plot: plotOfLot(lot), draw };
}

export function standing(isOpen = ZEZO.zoom >= OPEN_FROM_ZOOM) {
  return [...lkStatic(), ...LOTS.flatMap((lot) => lotThings(lot, isOpen))];
}

export function paintStanding(surface: Surface, part: Bounds, follow?: Follow, isOpen?: boolean) {
  paintObjects(surface, part, objectsIn(part, standing(isOpen)).sort(byDepth), follow);
}

/** The position of the owner's name. */
export function aboveHouse(id: number) {
  const lot = lkLot(id);
  const state = lkData(id);
  if (!lot || !state) return;
  const [x, y] = lkP(lot.u0 + LS / 2 - 0.5, lot.v0 + LS / 2 - 0.5);
  return { x, y: y - heightOf(state), plot: plotOfLot(lot) };
}

function heightOf({ design }: LakesLotState) {
  if (!design) return 20;
  return ZEZO.zoom >= OPEN_FROM_ZOOM ? 90 : STOREY * storeysOf(design).length + 120;
}
