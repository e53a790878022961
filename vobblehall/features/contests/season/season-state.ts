import type { SeasonState } from '../../../../records/contests/season.ts';
import { noAnswer, readerOf } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';

const FRESH = 30_000;

export const SS = noAnswer<SeasonState>();

export const ssLoad = readerOf(SS, () => rpc('empire_season_me'), FRESH);
