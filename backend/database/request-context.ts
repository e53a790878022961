/** The visitor whose request is being handled, available to all code that it calls. Undefined for background jobs. */
import { AsyncLocalStorage } from 'node:async_hooks';

export interface Visitor {
  /** Identifies the guest by address: all who share it take turns. */
  network: string;
  /** Set for signed-in players. */
  account?: string | undefined;
}

const visiting = new AsyncLocalStorage<Visitor | undefined>();

export function currentVisitor() {
  return visiting.getStore();
}

export function asVisitor<T>(visitor: Visitor, work: () => T) {
  return visiting.run(visitor, work);
}

/** For work that several visitors share, or that outlives the request. */
export function withoutVisitor<T>(work: () => T) {
  return visiting.run(undefined, work);
}
