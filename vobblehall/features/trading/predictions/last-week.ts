import type { ScoredPrediction } from '../../../../records/trading/predictions.ts';
import { get } from '../../../core/backend.ts';
import { zezoT } from '../../../core/language/language.ts';
import { zezoNotify } from '../../../core/notices.ts';
import { go } from '../../../core/page/tabs.ts';
import { handle } from '../../../core/player.ts';
import { ls, lss } from '../../../shared/device.ts';
import { nameParameter } from '../desk/account.ts';
import { signed } from '../points.ts';
import { type Round, takesPicks, WEEK } from './week.ts';

/** Stores by player which results this device has shown. */
const KEY = 'korl-picks-told';
let shownRounds: Record<string, number> = {};

export async function ownResults({ id }: Round) {
  const name = handle();
  if (!name) return [];
  const columns = 'symbol,direction,leverage,target,top_pick,mult,points';
  return get<ScoredPrediction[]>(
    `vobble_predictions?select=${columns}&round_id=eq.${id}&handle_key=eq.${nameParameter(name)}`,
  );
}

/** Notifies the player once of their results. */
export async function notifyOfResults() {
  const [name, { last }] = [handle(), WEEK];
  const stored = ls(KEY, shownRounds);
  if (!name || !last || stored[name] === last.id) return;
  const own = await ownResults(last).catch(() => null);
  if (!own || name !== handle()) return;
  shownRounds = { ...stored, [name]: last.id };
  lss(KEY, shownRounds);
  if (!own.length) return;
  const next = takesPicks() ? ' The next round is open.' : '';
  const text = `🎯 Your predictions of last week: ${signed(sumOf(own))} points.${next}`;
  zezoNotify('nNews', zezoT(text), 0, { text: next ? 'Predict' : 'See it', press: () => go('play') });
}

export function sumOf(own: ScoredPrediction[]) {
  return own.reduce((sum, { points }) => sum + points, 0);
}
