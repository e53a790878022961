import { CN } from '../../../../records/plots.ts';
import { slot } from '../../../core/slot.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { showPlot } from '../../land/show-plot.ts';
import { WORK } from './answers.ts';

/** The plot where an agent stands or walks. Null if it isn't at work, or not known yet. */
export function plotOf(key: string): Plot | null {
  const agent = WORK.d?.agents.find((each) => each.key === key);
  if (!agent?.on) return null;
  if (agent.job === 'collector') return firstPlotOf(agent.owner) ?? null;
  const { x, y } = agent;
  return x === null || y === null ? null : { x, y };
}

export const showAgent = slot((key: string) => {
  const plot = plotOf(key);
  if (plot) showPlot(plot);
});

let first = { map: {}, plots: new Map<string, Plot>() };

/** A player's first plot, near which their rent collector walks. */
export function firstPlotOf(owner: string) {
  if (first.map !== ZEZO.map) first = { map: ZEZO.map, plots: firstPlots() };
  return first.plots.get(owner.toLowerCase());
}

function firstPlots() {
  const plots = new Map<string, Plot>();
  for (const { handle, x, y } of Object.values(ZEZO.map)) {
    const owner = handle.toLowerCase();
    const existing = plots.get(owner);
    if (x < CN && !(existing && existing.x + existing.y <= x + y)) plots.set(owner, { x, y });
  }
  return plots;
}
