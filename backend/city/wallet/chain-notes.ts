import type { Call } from '../../define.ts';
import { OperatorError } from '../../operator-error.ts';

/** The last block that was read, by kind of event. */
export async function lastBlocksRead(call: Call, chain: number) {
  const notes = await call.all<{ name: string; up_to: number }>`select name, up_to from chain_notes
    where chain = ${chain}`;
  return new Map(notes.map(({ name, up_to }) => [name, up_to]));
}

export function recordBlockRead(call: Call, chain: number, name: string, upTo: number) {
  return call.all`insert into chain_notes values (${chain}, ${name}, ${upTo})
    on conflict (chain, name) do update set up_to = greatest(chain_notes.up_to, excluded.up_to)`;
}

/** Adds the chain to notes of older servers, which were stored without one. */
export async function claimChain(call: Call, chainId: number, isPublic: boolean) {
  const oldChain = isPublic ? 0 : null;
  await call.all`update chain_notes set chain = ${chainId} where chain = ${oldChain}`;
  await call.all`update race_rounds set chain = ${chainId}
    where chain = ${oldChain} or chain is null and chain_week is not null`;
  await needSameChain(call, chainId);
}

/** A city stays on the chain where it began, as things bought with play money could otherwise be sold for real. */
async function needSameChain(call: Call, chainId: number) {
  // Older servers could change the chain, and didn't record the current one.
  const chains = await call.all<{ chain: number }>`select chain from chain_notes
    where name = 'city' or not exists (select from chain_notes where name = 'city')`;
  const isNew = chains.length && !chains.some(({ chain }) => chain === chainId);
  if (isNew && (await call.one`select from chain_events where chain is distinct from ${chainId} limit 1`))
    throw new OperatorError(
      'This city stays on the chain on which it began: leave CHAIN_RPC and CHAIN_ID as they were, or open a new city with a DATA_DIR (and DATABASE_URL) of its own.',
    );
  await call.all`delete from chain_notes where name = 'city' and chain <> ${chainId}`;
  await recordBlockRead(call, chainId, 'city', 0);
}
