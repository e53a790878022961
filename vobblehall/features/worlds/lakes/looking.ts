import { lkLot } from '../../../../records/worlds/lakes/layout.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import { zezoDraw } from '../../../map/showing.ts';
import { cv } from '../../../map/view/camera.ts';
import { showPlotAlone } from '../../land/show-plot.ts';
import { middleOfLot, plotOfLot } from './state.ts';

/** The zoom that shows the rooms of a house, on narrow and on wide screens. */
const INDOOR_ZOOM = { narrow: 1.25, wide: 1.6 };
const OUTDOOR_ZOOM = { narrow: 0.7, wide: 1.1 };

/** Shows a house so close that its rooms are open. */
export function lookInside(id: number) {
  look(id, isNarrow() ? INDOOR_ZOOM.narrow : INDOOR_ZOOM.wide);
}

/** Shows a house with its garden, from outside. */
export function visit(id: number) {
  look(id, isNarrow() ? OUTDOOR_ZOOM.narrow : OUTDOOR_ZOOM.wide);
}

function isNarrow() {
  return (cv()?.clientWidth ?? 0) < 600;
}

function look(id: number, zoom: number) {
  const lot = lkLot(id);
  if (!lot) return;
  showPlotAlone(plotOfLot(lot), { zoom, middle: middleOfLot(lot) });
  groundChanged();
  zezoDraw();
}
