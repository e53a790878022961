import { setMarketDay } from '../../city/hall/market-day.ts';
import { every } from '../../define.ts';

/** The city's rents follow the Nasdaq while it is open. */
export const marketMood = every(5 * 60, setMarketDay);
