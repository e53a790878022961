import { ZEZO } from '../state.ts';
import { v3Mine } from './identity.ts';
import { cachedPerCity } from './signatures.ts';

/** The player's plots in the main city and on Zare Vurez. Cached, as each screen needs them several times. */
export const ownPlots = cachedPerCity(() => Object.values(ZEZO.map).filter(v3Mine));
