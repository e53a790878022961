import { type Hex, parseEventLogs } from 'viem';
import { lastBlocksRead, recordBlockRead } from '../city/wallet/chain-notes.ts';
import { withoutVisitor } from '../database/request-context.ts';
import { logError } from '../database/unavailable.ts';
import { type Call, everyWithContext, Refused, type ServerContext } from '../define.ts';
import type { Deal, EventHandler } from '../on-chain.ts';

interface EventPosition {
  transactionHash: Hex;
  logIndex: number;
}

/** Public endpoints return about 2,000 blocks per request. `OVERLAP_BLOCKS` comes on top. */
const MAX_BLOCKS = 1900;
/** Blocks that are read once more, since some nodes of an endpoint get the latest events later than others. */
const OVERLAP_BLOCKS = 20;

/** Processes each event on the chain exactly once, however often it is reported. */
export function followEvents(
  context: Omit<ServerContext, 'chain'> & { chain: Pick<ServerContext['chain'], 'client'> },
  followers: Record<string, EventHandler>,
) {
  const {
    settings,
    atomic,
    chain: { client },
  } = context;
  const open = Object.entries(followers).filter(([, { role }]) => settings[role]);
  const chain = { ...context.chain, processTransaction, catchUp };
  let reading: Promise<void> | undefined;
  let next: Promise<void> | undefined;

  /** Processes an event, or returns its earlier outcome. */
  function processOnce({ transactionHash: tx, logIndex: log }: EventPosition, deal: Deal, refusal?: string) {
    return atomic(async (call) => {
      const isOpen = await call.one`insert into chain_events (tx, log, seen_at, chain)
          values (${tx}, ${log}, ${call.now}, ${settings.chainId})
        on conflict (tx, log) do update set seen_at = excluded.seen_at where chain_events.outcome is null returning tx`;
      if (!isOpen) return outcomeIn(call, { transactionHash: tx, logIndex: log });
      const outcome = await deal(call, refusal);
      await call.all`update chain_events set outcome = ${outcome} where tx = ${tx} and log = ${log}`;
      return outcome;
    });
  }

  async function outcomeIn(call: Call, { transactionHash, logIndex }: EventPosition) {
    const row = await call.one<{ outcome: string }>`select outcome from chain_events
      where tx = ${transactionHash} and log = ${logIndex} and outcome is not null`;
    return row?.outcome ?? '';
  }

  async function handleEvent({ prepare }: EventHandler, event: EventPosition) {
    const outcome = await atomic((call) => outcomeIn(call, event));
    if (outcome) return outcome;
    const deal = await prepare(event as never, { ...context, chain });
    return processOnce(event, deal).catch((error) => {
      if (error instanceof Refused) return processOnce(event, deal, error.code);
      throw error;
    });
  }

  async function processTransaction(hash: Hex) {
    const receipt = await client.getTransactionReceipt({ hash }).catch(() => undefined);
    if (!receipt) return 'pending';
    if (receipt.status === 'reverted') return 'tx_failed';
    const outcomes = new Map<string, string>();
    for (const [name, follower] of open) {
      const { role, abi, eventName, args } = follower;
      // Any contract can emit the same event.
      const logs = receipt.logs.filter((log) => log.address.toLowerCase() === settings[role].toLowerCase());
      const events = parseEventLogs({ abi, eventName, logs, ...(args && { args }) });
      for (const event of events) outcomes.set(name, await handleEvent(follower, event));
    }
    return outcomes;
  }

  /** A failed event doesn't hold up the others. The next round tries it again. */
  async function tryHandleEvent(follower: EventHandler, event: EventPosition) {
    try {
      await handleEvent(follower, event);
    } catch (error) {
      const { transactionHash: tx, logIndex: log } = event;
      logError(`Processing the transaction ${tx} failed, will retry:`, error as Error);
      await atomic(
        (call) => call.all`insert into chain_events (tx, log, seen_at, chain)
          values (${tx}, ${log}, ${call.now}, ${settings.chainId})
        on conflict do nothing`,
      );
    }
  }

  /** Returns the last block that it has read. */
  async function readEvents(follower: EventHandler, newest: number, read?: number) {
    const { role, abi, eventName, args } = follower;
    // The city's own chain is read from its first block on, a public one from now on.
    const upTo = read ?? (settings.chainNetwork === 'local' ? -1 : newest - 1);
    if (newest <= upTo) return upTo;
    const last = Math.min(newest, upTo + MAX_BLOCKS);
    const events = await client.getContractEvents({
      address: settings[role] as Hex,
      abi,
      eventName,
      ...(args && { args }),
      fromBlock: BigInt(Math.max(0, upTo + 1 - OVERLAP_BLOCKS)),
      toBlock: BigInt(last),
      strict: true,
    });
    for (const event of events) await tryHandleEvent(follower, event);
    return last;
  }

  async function readAll() {
    const newest = Number(await client.getBlockNumber());
    const before = await atomic((call) => lastBlocksRead(call, settings.chainId));
    const read = new Map<string, number>();
    try {
      for (const [name, follower] of open)
        read.set(name, await readEvents(follower, newest, before.get(name)));
    } finally {
      const further = [...read].filter(([name, upTo]) => upTo !== before.get(name));
      if (further.length)
        await atomic(async (call) => {
          for (const [name, upTo] of further) await recordBlockRead(call, settings.chainId, name, upTo);
        });
    }
    const waiting = await atomic(
      (call) => call.all<{ tx: Hex }>`select distinct tx from chain_events
        where outcome is null and (chain is null or chain = ${settings.chainId})`,
    );
    for (const { tx } of waiting) await processTransaction(tx).catch(() => {});
  }

  function readNow() {
    reading = withoutVisitor(readAll).finally(() => {
      reading = undefined;
    });
    return reading;
  }

  /**
   * Finds events that no page has reported. A running read may be past the block, so concurrent callers share the next.
   */
  function catchUp() {
    if (!reading) return readNow();
    next ??= reading
      .catch(() => {})
      .then(() => {
        next = undefined;
        return reading ?? readNow();
      });
    return next;
  }

  return { processTransaction, catchUp };
}

export const chainEvents = everyWithContext(10, ({ chain }) => chain.catchUp());
