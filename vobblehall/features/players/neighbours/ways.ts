import { slot } from '../../../core/slot.ts';
import { ZEZO } from '../../../map/state.ts';
import { showPlot } from '../../land/show-plot.ts';
import { wayTo } from '../social/ways.ts';
import type { Neighbour } from './neighbourhood.ts';

/** What can be done with a neighbour, beside what can be done with every player. */
export const waysToNeighbour = slot((ways: HTMLElement, { h, x, y }: Neighbour) => {
  wayTo(ways, '📍', `Visit ${h}`, () => showPlot({ x, y }, { zoom: Math.max(1.1, ZEZO.zoom) }));
});
