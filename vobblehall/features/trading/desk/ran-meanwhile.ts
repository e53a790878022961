/*
 * After each refresh of the desk, asks for the player's orders that finished since the last notice
 * and sums them up in one notification. `notified` keeps a time for each player, which limits the
 * next request to later orders. A failed request counts as no orders and leaves that time
 * unchanged, so a later refresh can still report them.
 */
import type { DeskOrder } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { zezoT } from '../../../core/language/language.ts';
import { zezoNotify } from '../../../core/notices.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { lab } from '../../../core/page/prices.ts';
import { go } from '../../../core/page/tabs.ts';
import { handle } from '../../../core/player.ts';
import { pct, usd } from '../../../shared/format.ts';
import { notifiedUntil } from '../notified-until.ts';
import { nameParameter } from './account.ts';

const notified = notifiedUntil('korl-desk-told');

const kinds = { limit_buy: 'limit buy', stop_loss: 'stop-loss', take_profit: 'take profit' };

/** Notifies the player of orders that were executed while they were elsewhere. */
export function install() {
  refreshDesk.after('orders that ran', notifyOfOrders);
}

async function notifyOfOrders() {
  const name = handle();
  if (!name) return;
  const ran = await get<DeskOrder[]>(
    `desk_orders?select=*&handle_key=eq.${nameParameter(name)}&status=in.(done,failed)&closed_at=gt.${encodeURIComponent(notified.since(name))}&order=closed_at`,
  ).catch(() => []);
  // The rows are sorted by closing time, so the last one is the newest.
  const last = ran.at(-1);
  // Another player may have signed in during the request and must not get this notice.
  if (!last?.closed_at || name !== handle()) return;
  notified.store(name, last.closed_at);
  // With three orders, the text describes the newest and adds "and 2 more".
  const text = ran.length > 1 ? `${textOf(last)} · and ${ran.length - 1} more` : textOf(last);
  zezoNotify('nNews', zezoT(`🔔 ${text}`), 0, { text: 'See it', press: () => go('desk') });
}

function textOf({ kind, symbol, status, price, pnl_pct }: DeskOrder) {
  // Only limit buys can fail, as all other orders are removed with their position.
  if (status === 'failed') return `Your limit buy of ${lab(symbol)} failed: you had too few points left`;
  // Orders without a result, such as a limit buy that opens a position, end after the price.
  const result = pnl_pct === null ? '' : `: ${pct(pnl_pct)}`;
  return `Your ${kinds[kind]} of ${lab(symbol)} ran at ${usd(price)}${result}`;
}
