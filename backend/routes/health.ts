/** `/health`: tells load balancers and monitoring whether players can play. */
import { setTimeout as pause } from 'node:timers/promises';
import { withoutVisitor } from '../database/request-context.ts';
import { json, type Routes } from '../http/http.ts';
import type { Store } from '../store.ts';

/** Milliseconds. */
const TIMEOUT_MS = 3000;

export function healthRoutes({ reading }: Pick<Store, 'reading'>, patience = TIMEOUT_MS): Routes {
  let pending: Promise<boolean> | undefined;

  /** Concurrent requests share one query, as it may hang. It reads `players`, which every action needs. */
  function check() {
    pending ??= withoutVisitor(() => reading((call) => call.one`select from players limit 1`))
      .then(
        () => true,
        () => false,
      )
      .finally(() => {
        pending = undefined;
      });
    return pending;
  }

  return {
    async 'GET /health'() {
      const isOpen = await Promise.race([check(), pause(patience, false, { ref: false })]);
      return json({ isOpen }, { status: isOpen ? 200 : 503 });
    },
  };
}
