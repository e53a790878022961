import { storeysOf } from '../../../../records/houses/house-design.ts';
import { type LakesLot, LOTS, LS, lkLot } from '../../../../records/lakes/layout.ts';
import { attemptEach } from '../../../map/pictures/attempt.ts';
import type { Part } from '../../../map/pictures/painted-squares.ts';
import { bar, type Surface, spot } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import { STOREY } from '../../houses/drawing/grid.ts';
import { lkHouse } from '../../houses/drawing/house.ts';
import { lkP } from './places.ts';
import { canBuild, LK, lkData, looked, selectedLakeLot } from './state.ts';
import { lkStatic, type Standing } from './woods.ts';

/** From here on houses are open, so that everybody can look into their rooms. */
export const OPEN = 1.25;

function lotThings(lot: LakesLot, isOpen: boolean): Standing[] {
  const { id, u0, v0 } = lot;
  const state = lkData(id);
  const [x, y] = lkP(u0 + LS / 2 - 0.5, v0 + LS / 2 - 0.5);
  const [cornerX, cornerY] = lkP(u0 - 0.5, v0 - 0.5);
  const near = u0 + v0 + LS - 1;
  if (!state) return LK.d && canBuild() ? [saleSign(lot)] : [];
  const { design } = state;
  if (!design) return [];
  const storey = selectedLakeLot()?.id === id ? looked.storey : 0;
  const draw = (surface: Surface) => {
    surface.save();
    surface.translate(cornerX, cornerY);
    lkHouse(surface, design, isOpen ? storey : undefined);
    surface.restore();
  };
  return [{ near, x, y, wide: 400, tall: 300 + STOREY * storeysOf(design).length, draw }];
}

/** A board beside the road. */
function saleSign({ u0, v0, face }: LakesLot): Standing {
  const [u, v] =
    face === 'e' ? [u0 + LS - 0.8, v0 + 3] : face === 's' ? [u0 + 3, v0 + LS - 0.8] : [u0 + 3, v0 + 0.4];
  const [x, y] = lkP(u, v);
  const draw = (surface: Surface) => {
    spot(surface, 'rgba(10,30,5,.2)', x + 6, y + 1, 44, 8);
    for (const post of [-34, 30]) bar(surface, '#8a5f38', x + post, y - 40, 5, 41);
    bar(surface, '#b3272d', x - 44, y - 66, 88, 34);
    bar(surface, '#fffaf0', x - 41, y - 63, 82, 28);
    surface.fillStyle = '#b3272d';
    surface.font = '800 14px "DM Sans", sans-serif';
    surface.textAlign = 'center';
    surface.fillText('FOR SALE', x, y - 44);
  };
  return { near: u + v, x, y, wide: 50, tall: 80, draw };
}

/** Paints houses, gardens and woods, from back to front. */
export function paintStanding(
  surface: Surface,
  { left, top, right, bottom }: Part,
  isOpen = ZEZO.zoom >= OPEN,
) {
  const seen = [...lkStatic(), ...LOTS.flatMap((lot) => lotThings(lot, isOpen))]
    .filter(
      ({ x, y, wide, tall }) => x + wide > left && x - wide < right && y + wide > top && y - tall < bottom,
    )
    .sort((one, other) => one.near - other.near);
  attemptEach(surface, 'something at Korl Lakes', seen, ({ draw }) => draw(surface));
}

/** Where the name of whoever lives there stands. */
export function aboveHouse(id: number) {
  const lot = lkLot(id);
  const design = lkData(id)?.design;
  if (!lot || !design) return;
  const [x, y] = lkP(lot.u0 + LS / 2 - 0.5, lot.v0 + LS / 2 - 0.5);
  const height = ZEZO.zoom >= OPEN ? 90 : STOREY * storeysOf(design).length + 70;
  return { x, y: y - height };
}
