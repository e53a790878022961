/** How long building takes, as the page shows it and the server keeps it. */

/** The work that goes on at a plot: a new building, or an upgrade of one. */
export interface BuildJob {
  x: number;
  y: number;
  kind: 'build' | 'upgrade';
  started_at: string;
  ready_at: string;
  /** The player's own. */
  mine: boolean;
}

/** Nobody puts up a crane for a tree or a tent. */
const AT_ONCE = 5_000;
const DAY = 24 * 60;

/** A minute for every 5,000 coins, at most a day. Upgrades take as long as a building of their price. */
export function buildMinutes(cost: number) {
  return cost < AT_ONCE ? 0 : Math.min(DAY, Math.ceil(cost / 5_000));
}

/** $KORL for having it done at once. */
export function rushPrice(minutesLeft: number) {
  return Math.max(20, Math.ceil(3 * minutesLeft));
}
