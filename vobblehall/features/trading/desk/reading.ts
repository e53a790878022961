import type { DeskOrder, DeskPosition } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { handle } from '../../../core/player.ts';
import { accountOf, D, nameParameter } from './account.ts';

let reading: Promise<void> | undefined;
let next: Promise<void> | undefined;
/** Counts the page's orders. Data that was requested before the last one is stale. */
let orderCount = 0;

/** Marks the account as stale. If it is new, it counts as not loaded, since it still looks empty. */
export function markStale() {
  orderCount++;
  D.isOld = true;
  D.isRead &&= D.acct !== null;
}

/** Reloads the account. Never runs two requests at once, as a stale answer would bring back closed positions. */
export function readAll(): Promise<void> {
  if (!reading) {
    reading = read().finally(() => {
      reading = undefined;
    });
    return reading;
  }
  next ??= reading.then(() => {
    next = undefined;
    return readAll();
  });
  return next;
}

async function read() {
  const name = handle();
  if (!name) return void Object.assign(D, { acct: null, pos: [], orders: [] });
  const version = orderCount;
  const key = nameParameter(name);
  const found = await Promise.all([
    accountOf(name),
    get<DeskPosition[]>(`desk_portfolio?select=*&handle_key=eq.${key}&order=opened_at`),
    get<DeskOrder[]>(`desk_orders?select=*&handle_key=eq.${key}&status=eq.open&order=id`),
  ]).catch(() => null);
  // Another player may have signed in meanwhile.
  if (!found || name !== handle()) return;
  [D.acct, D.pos, D.orders] = found;
  if (version === orderCount) Object.assign(D, { isRead: true, isOld: false });
}
