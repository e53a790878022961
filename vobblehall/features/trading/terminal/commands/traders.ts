import type { DeskAccount } from '../../../../../records/trading/desk.ts';
import { type ClosedTrade, METRICS, type Metric } from '../../../../../records/trading/trader.ts';
import { get, rpc } from '../../../../core/backend.ts';
import { showProfile } from '../../../../core/identity/profile.ts';
import { handle } from '../../../../core/player.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { nameIn, pct, pts } from '../../../../shared/format.ts';
import { accountOf } from '../../desk/account.ts';
import { tl } from '../output.ts';

export async function top() {
  const columns = 'select=handle,value,week_pct';
  const best = await get<DeskAccount[]>(`desk_leaders?${columns}&order=value.desc&limit=10`);
  tl('TOP TRADERS (portfolio value)', 'hd');
  for (const [index, { handle: name, value, week_pct }] of best.entries())
    tl(`${index + 1}. ${name} · ${pts(value)} pts · ${pct(week_pct, 1)} this week`);
}

async function closed(kind: ClosedTrade['kind'], title: string, none: string) {
  const trades = await get<ClosedTrade[]>(`desk_gain_loss?select=*&kind=eq.${kind}&order=rk`);
  tl(title, 'hd');
  if (!trades.length) tl(none, 'dim');
  for (const { rk, handle: name, asset, pnl_pct } of trades)
    tl(`${rk}. ${name}  ${asset}  ${pct(pnl_pct, 1)}`, kind === 'gain' ? 'ok' : 'bad');
}

export function gainers() {
  return closed('gain', 'GAINS OF THE WEEK', 'No winning trades closed yet this week.');
}

export function losers() {
  return closed('loss', 'LOSSES OF THE WEEK', 'Nobody bought the top yet this week.');
}

export async function whois([word = '']: string[]) {
  const name = nameIn(word);
  if (!name) return tl('Usage: whois @name', 'dim');
  const account = await accountOf(name);
  if (!account) return tl(`${name} has no Dozi Dure account yet.`, 'dim');
  const { value, total_pct, week_pct, fills } = account;
  tl(account.handle, 'hd');
  const results = `all-time ${pct(total_pct, 1)}  ·  this week ${pct(week_pct, 1)}`;
  tl(`Portfolio ${pts(value)} pts  ·  ${results}  ·  ${fills} trades`);
  v3Btn(tl(''), 'Open profile →', () => showProfile(account.handle), 'tlink');
}

export function me() {
  const name = handle();
  return name ? whois([name]) : tl('Sign in at the top right first.', 'bad');
}

/** The players' activity, compared with last week. */
export async function week() {
  const report = await rpc('korl_week_stats');
  tl('$KORL EARNINGS REPORT · week so far', 'hd');
  for (const [metric, name] of Object.entries(METRICS) as [Metric, string][]) {
    const [now, before] = [report[metric], report[`${metric}_prev`]];
    const isBeaten = now >= before;
    const sign = isBeaten ? '▲ BEAT' : '▼ MISS';
    tl(`${sign}  ${name}: ${pts(now)} (expected ${pts(before)})`, isBeaten ? 'ok' : 'bad');
  }
}
