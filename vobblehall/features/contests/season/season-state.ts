import type { SeasonState } from '../../../../records/contests/season.ts';
import { cachedReader, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';

const MAX_AGE_MS = 30_000;

export const SS = createAnswerCache<SeasonState>();

export const ssLoad = cachedReader(SS, () => rpc('empire_season_me'), MAX_AGE_MS);
