import { every } from '../../define.ts';
import { makeRoom } from './moving-away.ts';
import { aiPlayersOf, developOne } from './neighbours.ts';

/** Each time, one AI player improves something, or moves away if land is scarce. */
export const neighbours = every(30 * 60, async (call) => {
  const all = await aiPlayersOf(call);
  const ids = all.map(({ id }) => id);
  if (!(await makeRoom(call, ids))) await developOne(call, all);
});
