import { canUpgrade } from '../../../../records/buildings.ts';
import type { PlotTile } from '../../../../records/city.ts';
import { type JobOffer, paysToHire, type WorkDay } from '../../../../records/leisure/jobs.ts';
import { cachedReader, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import type { Plot } from '../../../map/state.ts';
import { fmtClock } from '../../../shared/format.ts';
import { nextTime } from '../../../shared/next-time.ts';
import { itemOf, paysRent, rentOf, rentShare } from '../../land/building-rules.ts';

export interface JobBoard {
  offers: JobOffer[];
  /** Null for guests. */
  today: WorkDay | null;
}

export const BOARD = createAnswerCache<JobBoard>();

export const readBoard = cachedReader(
  BOARD,
  async () => {
    const [offers, today] = await Promise.all([
      rpc('empire_jobs'),
      verified() ? rpc('empire_jobs_me') : null,
    ]);
    return { offers, today };
  },
  15_000,
);

export function offerAt({ x, y }: Plot) {
  return BOARD.d?.offers.find((offer) => offer.x === x && offer.y === y);
}

/** Whether the player's shop can hire workers. Limited buildings and those designed by players can't. */
export function canHire(tile: PlotTile) {
  const isOrdinary = paysRent(tile) && canUpgrade(itemOf(tile.item ?? ''));
  return isOrdinary && paysToHire(rentOf(tile), rentShare(tile));
}

/** The time of the next shift, or an empty string if the player can work now. */
export function nextShiftTime({ next }: JobOffer) {
  const { left = 1, rests_until = null } = BOARD.d?.today ?? {};
  if (!left) return nextTime();
  const latest = [next, rests_until].filter((time) => time !== null).sort();
  const last = latest.at(-1);
  return last ? fmtClock(last) : '';
}
