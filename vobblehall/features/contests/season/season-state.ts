import type { SeasonState } from '../../../../records/goals/season.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho } from '../../../core/player.ts';

/** The season as it was last read, for its panel, Home and What's on. */
export const SS: { d: SeasonState | null; at: number; busy: Promise<SeasonState> | null } = {
  d: null,
  at: 0,
  busy: null,
};

const FRESH = 30_000;

/** Reads the season, or answers with what was read half a minute ago at most; everybody shares one read. */
export function ssLoad(force = false): Promise<SeasonState> {
  if (!force && SS.d && Date.now() - SS.at < FRESH) return Promise.resolve(SS.d);
  if (SS.busy) return SS.busy;
  const reading = rpc<SeasonState>('empire_season_me').then(
    (season) => {
      if (SS.busy === reading) Object.assign(SS, { d: season, at: Date.now(), busy: null });
      return season;
    },
    (error) => {
      if (SS.busy === reading) SS.busy = null;
      throw error;
    },
  );
  SS.busy = reading;
  return reading;
}

/** Who comes next has a season of their own. */
export function forgetWithPlayer() {
  onWho.after('season', () => {
    Object.assign(SS, { d: null, at: 0, busy: null });
  });
}

export function secondsLeft(time: string) {
  return Math.max(0, (Date.parse(time) - Date.now()) / 1000);
}

export function counted(count: number, what: string) {
  return `${count} ${what}${count === 1 ? '' : 's'}`;
}
