import { slot } from '../../../core/slot.ts';
import { ZEZO } from '../../../map/state.ts';
import { showPlot } from '../../land/show-plot.ts';
import { writeTo } from '../messages/thread.ts';
import { iconButton } from '../social/player-buttons.ts';
import type { Neighbour } from './neighbourhood.ts';

/** Buttons for players with land nearby. Features add theirs. */
export const neighbourButtons = slot((buttons: HTMLElement, { h, x, y }: Neighbour) => {
  iconButton(buttons, 'Visit', `Visit ${h}`, () => showPlot({ x, y }, { zoom: Math.max(1.1, ZEZO.zoom) }));
  iconButton(buttons, '✉️', `Message ${h}`, () => writeTo(h));
  const trade = globalThis.__tradeWith;
  if (trade) iconButton(buttons, '🤝 Trade', `Trade with ${h}`, () => trade(h));
});
