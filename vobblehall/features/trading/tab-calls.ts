import { curTab, tab } from '../../core/page/tabs.ts';
import { onWho } from '../../core/player.ts';
import { slot } from '../../core/slot.ts';

/*
 * Called when the player opens a game's section. Each game adds its part: `bzShow.after('chart game', …)`. New prices
 * call `pricesChanged`, and a change of the player calls `onWho`.
 */

/** The chart of the order ticket. */
export const dChart = slot(() => {});

/** The chart game, which pauses when the player leaves its section. */
export const bzShow = slot(() => {});
export const bzPause = slot(() => {});

/** The meme market and the Create desk. Also called when the player changes. */
export const mxLoad = slot(() => {});
export const cxShow = slot(() => {});

const calls = new Map([
  ['desk', dChart],
  ['blitz', bzShow],
  ['memes', mxLoad],
  ['create', cxShow],
]);

export function install() {
  tab.after('sections of the games', () => {
    if (curTab !== 'blitz') bzPause();
    calls.get(curTab)?.();
  });
  onWho.after('sections of the games', () => {
    if (curTab === 'memes' || curTab === 'create') calls.get(curTab)?.();
  });
}
