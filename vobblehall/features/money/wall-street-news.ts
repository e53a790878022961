import type { WallStreet } from '../../../records/money/wall-street.ts';
import { cachedReader, createAnswerCache } from '../../core/answer-cache.ts';
import { rpc } from '../../core/backend.ts';

export const WS = createAnswerCache<WallStreet>();
export const readWallStreet = cachedReader(WS, () => rpc('empire_wallstreet'), 20_000);
