import { every } from '../../define.ts';
import { makeRoom } from './moving-away.ts';
import { liveOn, neighboursOf } from './neighbours.ts';

/** One neighbour after the other improves something, or moves away where land has run short. */
export const neighbours = every(30 * 60, async (call) => {
  const all = await neighboursOf(call);
  const ids = all.map(({ id }) => id);
  if (!(await makeRoom(call, ids))) await liveOn(call, all);
});
