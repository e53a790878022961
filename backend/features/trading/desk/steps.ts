import { tryAllOrEach } from '../../../database/batches.ts';
import type { Call, ServerContext } from '../../../define.ts';

/** How many accounts are dealt with at once. Nobody else is answered meanwhile. */
const AT_ONCE = 50;

/** Goes through all players that `next` finds after a given one, in steps between which others get their turn. */
export async function inSteps(
  { atomic }: ServerContext,
  next: (call: Call, after: string, count: number) => Promise<{ player: string }[]>,
  work: (call: Call, players: string[]) => Promise<unknown>,
) {
  let last: string | undefined = '';
  while (last !== undefined) {
    const after: string = last;
    last = await atomic(async (call) => {
      const players = (await next(call, after, AT_ONCE)).map(({ player }) => player);
      const workFor = (some: string[]) => work(call, some);
      if (players.length) await tryAllOrEach(call, 'deal with an account of the games', players, workFor);
      return players.at(-1);
    });
  }
}
