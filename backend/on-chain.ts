import type { Abi, ContractEventName, GetContractEventsReturnType } from 'viem';
import type { Role } from '../contracts/roles.ts';
import type { Call, Errand } from './define.ts';

type Event<abi extends Abi, name extends ContractEventName<abi>> = GetContractEventsReturnType<
  abi,
  name,
  true
>[number];

/**
 * Runs in the transaction that counts an event, and answers in a word what came of it. When it refuses, all it did
 * is undone, and it runs once more to note the refusal.
 */
export type Deal = (call: Call, refusal?: string) => Promise<string>;

/** What the city does about one kind of event. */
export interface EventHandler {
  role: Role;
  abi: Abi;
  eventName: string;
  args?: Record<string, unknown>;
  prepare(event: never, errand: Errand): Deal | Promise<Deal>;
}

/** `prepare` asks what it needs from outside before the transaction begins; `args` leaves other events out. */
export function onChain<const abi extends Abi, name extends ContractEventName<abi>>(
  role: Role,
  abi: abi,
  eventName: name,
  prepare: (event: Event<abi, name>, errand: Errand) => Deal | Promise<Deal>,
  args?: Record<string, unknown>,
): EventHandler {
  return { role, abi, eventName, prepare, ...(args && { args }) };
}
