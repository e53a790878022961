import { ZEZO } from '../../../map/state.ts';
import { showPlot } from '../../land/show-plot.ts';
import { DEED, type DeedLot } from './deed-state.ts';

/** Shows a deed on the map. */
export function dGo(lot: DeedLot) {
  showPlot(lot, { zoom: Math.max(1.1, ZEZO.zoom) });
}

/** Shows a deed of this kind, preferably one that is new or for sale. */
export function dShow(kind: number) {
  const lots = lotsOf((lot) => lot.kind === kind);
  const lot = lots.find(({ minted }) => !minted) ?? lots.find(({ list }) => list) ?? lots[0];
  if (lot) dGo(lot);
}

export function lotsOf(isWanted: (lot: DeedLot) => boolean) {
  return [...DEED.by.values()].filter(isWanted);
}
