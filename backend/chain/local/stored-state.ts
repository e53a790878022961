/** Stores the state of a chain, so that a starting server needn't read all blocks. */
import type { Hex } from 'viem';
import type { Call } from '../../define.ts';
import type { Changes } from './state.ts';

interface StoredState {
  /** The last block that the state includes. */
  number: number;
  hash: Hex;
  time: number;
  changes: Changes;
}

/** Blocks per query. A year of blocks would take as much memory as the rest of the city. */
const BATCH_SIZE = 10_000;

/** Adds the changes of new blocks. Servers of the previous version only write blocks. */
export async function updateState(call: Call, chain: number) {
  const latest = await call.one<{
    number: number;
  }>`select coalesce(max(number), -1) as number from chain_state
    where chain = ${chain}`;
  const newest = await call.one<{
    number: number;
  }>`select coalesce(max(number), -1) as number from chain_blocks
    where chain = ${chain}`;
  for (let last = latest?.number ?? -1; last < (newest?.number ?? -1); last += BATCH_SIZE)
    await call.all`insert into chain_state (chain, kind, place, value, number)
      select distinct on (kind, place) ${chain}::bigint, kind, place, value, number
      from chain_blocks, json_each(block->'changes') as kinds (kind, places),
        json_each(places) as changed (place, value)
      where chain = ${chain} and number > ${last} and number <= ${last + BATCH_SIZE}
      order by kind, place, number desc
      on conflict (chain, kind, place) do update set value = excluded.value, number = excluded.number`;
}

/** The state after the last block that changed anything; undefined for a new chain. */
export async function readState(call: Call, chain: number): Promise<StoredState | undefined> {
  await updateState(call, chain);
  const newest = await call.one<Omit<StoredState, 'changes'>>`
    select number, block->>'hash' as hash, (block->>'time')::int as time from chain_blocks
    where chain = ${chain} and number = (select max(number) from chain_state where chain = ${chain})`;
  if (!newest) return undefined;
  const kinds = await call.all<{ kind: keyof Changes; places: Changes[keyof Changes] }>`
    select kind, json_object_agg(place, value) as places from chain_state where chain = ${chain} group by kind`;
  const changes = Object.fromEntries(kinds.map(({ kind, places }) => [kind, places]));
  return { ...newest, changes: { accounts: {}, codes: {}, slots: {}, ...changes } };
}
