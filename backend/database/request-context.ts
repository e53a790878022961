/** Who has come with what is being done now, however deep inside: nobody, for what the city does by itself. */
import { AsyncLocalStorage } from 'node:async_hooks';

export interface Visitor {
  /** All who come from there wait for their turn as one. */
  network: string;
  /** Whose token came along. */
  account?: string | undefined;
}

const visiting = new AsyncLocalStorage<Visitor | undefined>();

export function visitorNow() {
  return visiting.getStore();
}

export function asVisitor<T>(visitor: Visitor, work: () => T) {
  return visiting.run(visitor, work);
}

/** For what others wait for, too, whoever has begun it, and for what goes on after a visit. */
export function asTheCity<T>(work: () => T) {
  return visiting.run(undefined, work);
}
