import type { DeskOrder } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { zezoT } from '../../../core/language/language.ts';
import { zezoNotify } from '../../../core/notices.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { lab } from '../../../core/page/prices.ts';
import { go } from '../../../core/page/tabs.ts';
import { handle } from '../../../core/player.ts';
import { ls, lss } from '../../../shared/device.ts';
import { pct, usd } from '../../../shared/format.ts';
import { keyOf } from './account.ts';

/** Until when each player of this device was told. */
const KEY = 'korl-desk-told';
let kept: Record<string, string> = {};
const DAY = 86_400_000;

const kinds = { limit_buy: 'limit buy', stop_loss: 'stop-loss', take_profit: 'take profit' };

/** Orders run while the player is elsewhere: in the city, or away for days. */
export function install() {
  refreshDesk.after('orders that ran', tellWhatRan);
}

async function tellWhatRan() {
  const name = handle();
  if (!name) return;
  const told = ls(KEY, kept);
  const since = told[name] ?? new Date(Date.now() - DAY).toISOString();
  const ran = await get<DeskOrder[]>(
    `desk_orders?select=*&handle_key=eq.${keyOf(name)}&status=eq.done&closed_at=gt.${encodeURIComponent(since)}&order=closed_at`,
  ).catch(() => []);
  const last = ran.at(-1);
  if (!last?.closed_at || name !== handle()) return;
  kept = { ...told, [name]: last.closed_at };
  lss(KEY, kept);
  const text = ran.length > 1 ? `${ran.length} of your orders ran at the Dozi Dure` : textOf(last);
  zezoNotify('nNews', zezoT(`🔔 ${text}`), 0, { text: 'See it', press: () => go('desk') });
}

function textOf({ kind, symbol, price, pnl_pct }: DeskOrder) {
  const result = pnl_pct === null ? '' : `: ${pct(pnl_pct)}`;
  return `Your ${kinds[kind]} of ${lab(symbol)} ran at ${usd(price)}${result}`;
}
