import { addP } from '../../../../map/buildings/standing-order.ts';
import { UPRIGHT } from '../../../../map/frame/layers.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import { ZEZO } from '../../../../map/state.ts';
import { drawPlayerName } from '../../../../map/street-life/street-names.ts';
import { cityLoaded } from '../../../../map/sync/loading.ts';
import { GP } from '../../../../map/view/projection.ts';
import { isVisible } from '../../../../map/view/view.ts';
import { vehiclesShown } from '../players-vehicles.ts';
import { JET_COLUMNS } from './airfield.ts';

declare module '../../../../map/state.ts' {
  interface City {
    jets?: { who: string; m: string }[];
  }
}

const ROWS = 2;
/** The zoom from which owners' names are shown. */
const NAMES_FROM_ZOOM = 0.6;

export function install() {
  cityLoaded.after("players' jets", (traffic) => {
    const jets = vehiclesShown(traffic, ['jet'], ROWS * JET_COLUMNS.length);
    ZEZO.jets = jets.map(({ handle, model }) => ({ who: handle, m: model }));
  });
  UPRIGHT.v4Boats.after("players' jets", (_, view) => {
    for (const index of (ZEZO.jets ?? []).keys()) {
      const [x, y] = standOf(index);
      const place = GP(x, y);
      if (isVisible(view, ...place)) addP(x, y, (surface) => sprDir(surface, 'jet_', 'nz', ...place, 1.1));
    }
  });
  UPRIGHT.v5Jets.after("names of players' jets", (surface, view) => {
    if (ZEZO.nolab || view.zoom < NAMES_FROM_ZOOM) return;
    for (const [index, { who }] of (ZEZO.jets ?? []).entries())
      drawPlayerName(surface, view, who, standOf(index), 20);
  });
}

function standOf(index: number): [x: number, y: number] {
  return [JET_COLUMNS[index % JET_COLUMNS.length] ?? 0, 69 + Math.floor(index / JET_COLUMNS.length)];
}
