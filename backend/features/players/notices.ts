import { noticesOf } from '../../city/players/notices.ts';
import { reads } from '../../define.ts';

/** What the player has been told, for whoever wants to read it again. */
export const empire_notices = reads({}, async (call) => noticesOf(call, await call.me()));
