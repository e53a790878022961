import { ls, lss } from '../../../shared/device.ts';
import { pts } from '../../../shared/format.ts';

const KEYS = { best: 'korl-bz-best', games: 'korl-bz-games', day: 'korl-bz-day' };

/** Only stored on this device, as these games earn nothing. */
export const RECORD = {
  best: ls(KEYS.best, 0),
  games: ls(KEYS.games, 0),
  /** The best score of a day (UTC). */
  day: ls<{ d: string; s: number } | null>(KEYS.day, null),
};

function today() {
  return new Date().toISOString().slice(0, 10);
}

export function bestToday() {
  return RECORD.day?.d === today() ? RECORD.day.s : 0;
}

function readAgain() {
  const { best, games, day } = RECORD;
  Object.assign(RECORD, { best: ls(KEYS.best, best), games: ls(KEYS.games, games), day: ls(KEYS.day, day) });
}

export function countGame() {
  readAgain();
  lss(KEYS.games, ++RECORD.games);
}

/** Stores a score, and returns the previous best. */
export function keepScore(score: number) {
  readAgain();
  const { best } = RECORD;
  RECORD.best = Math.max(score, best);
  RECORD.day = { d: today(), s: Math.max(score, bestToday()) };
  lss(KEYS.best, RECORD.best);
  lss(KEYS.day, RECORD.day);
  return best;
}

export function bestLine(none: string) {
  return RECORD.best ? `Your best: ${pts(RECORD.best)}` : none;
}
