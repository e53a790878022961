import { slot } from '../slot.ts';

/* Functions that the page calls at the start, at intervals, and when the player changes. Features fill them. */

/** Daily missions and weekly challenges. */
export const msLoad = slot(() => {});

/** The weekly prizes: the pot with the time left, and the box with everything else. */
export const pzBar = slot(() => {});
export const prizes = slot(() => {});

/** The boards tab. */
export const board = slot(() => {});
export const hof = slot(() => {});

/** The clans tab. Resolves once its content is shown. */
export const clLoad = slot(async () => {});

/** The trading desk. */
export const ticketUi = slot(() => {});
export const refreshDesk = slot(() => {});
export const loadFeed = slot(() => {});
export const wlUi = slot(() => {});

/** The week's predictions. */
export const loadRound = slot(() => {});
export const results = slot(() => {});

/** The chart calls: a symbol's chart, the buttons to choose one, its price, and a page of calls. */
export const bsChart = slot((_symbol: string) => {});
export const bsChips = slot(() => {});
export const bsNow = slot(() => {});
export const bsLoad = slot((_afresh: boolean) => {});
