import { curTab, tab } from '../../core/page/tabs.ts';
import { onWho } from '../../core/player.ts';
import { slot } from '../../core/slot.ts';

/*
 * What is called when the player comes to a game's section, beside the page's own calls. Each is filled by its game:
 * `bzShow.after('chart game', …)`. New prices call `pricesCame`, and someone else who plays `onWho`.
 */

/** The trading desk: the chart of what the player would trade. */
export const dChart = slot(() => {});

/** The chart game; it pauses wherever else the player is. */
export const bzShow = slot(() => {});
export const bzPause = slot(() => {});

/** Shares of memes, and the Create desk. Both are called again when someone else plays. */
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
