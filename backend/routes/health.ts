/** `/health`: whether players can play now, for a balancer, and for whoever wants to be woken when they can't. */
import { setTimeout as pause } from 'node:timers/promises';
import { withoutVisitor } from '../database/request-context.ts';
import { json, type Routes } from '../http/http.ts';
import type { Store } from '../store.ts';

/** In milliseconds. */
const PATIENCE = 3000;

export function healthRoutes({ reading }: Pick<Store, 'reading'>, patience = PATIENCE): Routes {
  let looking: Promise<boolean> | undefined;

  /** All who ask wait for the same look, as one that hangs may never end. What players do begins at `players`, too. */
  function look() {
    looking ??= withoutVisitor(() => reading((call) => call.one`select from players limit 1`))
      .then(
        () => true,
        () => false,
      )
      .finally(() => {
        looking = undefined;
      });
    return looking;
  }

  return {
    async 'GET /health'() {
      const isOpen = await Promise.race([look(), pause(patience, false, { ref: false })]);
      return json({ isOpen }, { status: isOpen ? 200 : 503 });
    },
  };
}
