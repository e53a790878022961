import { tryAllOrEach } from '../../../database/batches.ts';
import type { Call, ServerContext } from '../../../define.ts';

/** Accounts per transaction. Others have to wait during each. */
const BATCH_SIZE = 50;

/** Processes the players that `next` finds in batches, with short transactions, so that others don't have to wait. */
export async function inPlayerBatches(
  { atomic }: ServerContext,
  next: (call: Call, after: string, count: number) => Promise<{ player: string }[]>,
  work: (call: Call, players: string[]) => Promise<unknown>,
) {
  let last: string | undefined = '';
  while (last !== undefined) {
    const after: string = last;
    last = await atomic(async (call) => {
      const players = (await next(call, after, BATCH_SIZE)).map(({ player }) => player);
      const workFor = (some: string[]) => work(call, some);
      if (players.length) await tryAllOrEach(call, 'update a desk account', players, workFor);
      return players.at(-1);
    });
  }
}
