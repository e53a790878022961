import { unlock } from '../../city/earning/achievements.ts';
import { proc } from '../../define.ts';

/** Pays the rewards at once, so the page only calls this when the player looks, or has just finished something. */
export const empire_achievements = proc({}, async (call) => unlock(call, await call.me()));
