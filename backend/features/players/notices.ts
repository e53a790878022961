import { noticesOf } from '../../city/players/notices.ts';
import { reads } from '../../define.ts';

/** Notices that the player has already seen, to read them again. */
export const empire_notices = reads({}, async (call) => noticesOf(call, await call.me()));
