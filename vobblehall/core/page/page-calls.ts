import { slot } from '../slot.ts';

/*
 * What the page calls when it opens, at its times, and when someone else plays.
 * Each is filled by the feature that it belongs to.
 */

/** Daily missions and weekly challenges. */
export const msLoad = slot(() => {});

/** The weekly prizes: the pot with the time left, and the box with everything else. */
export const pzBar = slot(() => {});
export const prizes = slot(() => {});

/** The boards tab. */
export const board = slot(() => {});
export const hof = slot(() => {});

/** The clans tab; it is done once the tab shows what was read. */
export const clLoad = slot(async () => {});

/** The trading desk. */
export const ticketUi = slot(() => {});
export const refreshDesk = slot(() => {});
export const loadFeed = slot(() => {});
export const wlUi = slot(() => {});

/** The week's predictions. */
export const loadRound = slot(() => {});
export const results = slot(() => {});

/** The chart calls: a symbol's chart, the chips to choose one, its price, and a page of calls. */
export const bsChart = slot((_symbol: string) => {});
export const bsChips = slot(() => {});
export const bsNow = slot(() => {});
export const bsLoad = slot((_afresh: boolean) => {});
