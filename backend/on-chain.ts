import type { Abi, ContractEventName, GetContractEventsReturnType } from 'viem';
import type { Role } from '../contracts/roles.ts';
import type { Call, ServerContext } from './define.ts';

type Event<abi extends Abi, name extends ContractEventName<abi>> = GetContractEventsReturnType<
  abi,
  name,
  true
>[number];

/**
 * Runs in the transaction that records the event, and returns the result as a code. If it refuses, it is rolled back
 * and called again with the refusal, to record that.
 */
export type Deal = (call: Call, refusal?: string) => Promise<string>;

/** Handles one kind of event. */
export interface EventHandler {
  role: Role;
  abi: Abi;
  eventName: string;
  args?: Record<string, unknown>;
  prepare(event: never, context: ServerContext): Deal | Promise<Deal>;
}

/** `prepare` may call other services before the transaction. `args` filters events. */
export function onChain<const abi extends Abi, name extends ContractEventName<abi>>(
  role: Role,
  abi: abi,
  eventName: name,
  prepare: (event: Event<abi, name>, context: ServerContext) => Deal | Promise<Deal>,
  args?: Record<string, unknown>,
): EventHandler {
  return { role, abi, eventName, prepare, ...(args && { args }) };
}
