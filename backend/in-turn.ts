import type { Call } from './define.ts';
import { visitorAt } from './http/origin.ts';
import type { Store } from './store.ts';

/** Runs a transaction for somebody who hasn't signed in, when it is their turn: so nobody else waits for what they ask. */
export function inTurn<T>(
  { turns }: Pick<Store, 'turns'>,
  from: string,
  transaction: Store['atomic'],
  work: (call: Call) => Promise<T>,
  written?: Set<string>,
) {
  return turns.take(visitorAt(from), (begun) =>
    transaction(
      (call) => {
        begun();
        return work(call);
      },
      undefined,
      written,
    ),
  );
}
