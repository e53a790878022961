import { setMarketDay } from '../../city/hall/market-day.ts';
import { every } from '../../define.ts';

/** The city follows the Nasdaq while it is open. */
export const marketMood = every(5 * 60, setMarketDay);
