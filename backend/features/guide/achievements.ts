import { unlock } from '../../city/earning/achievements.ts';
import { proc } from '../../define.ts';

/** It pays when it is called, so the page only asks when the player looks, or has just finished something. */
export const empire_achievements = proc({}, async (call) => unlock(call, await call.me()));
