import {
  type CityCompany,
  ISSUE,
  MAX_OWNED_SHARE,
  REFUND_SHARE,
} from '../../../../records/money/companies.ts';
import { percent } from '../../../../records/text.ts';
import { cgGo } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { explained } from '../../../panel/explained.ts';
import { barOf, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { hasEntry, notSuggested } from '../../../panel/menu/menu.ts';
import { followPart } from '../../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { figuresOf } from '../earning/figures.ts';
import { COS, showTrade } from './trade.ts';

declare module '../../../map/state.ts' {
  interface City {
    coFocus?: string | undefined;
  }
}

export function screen(body: HTMLElement) {
  v3Head(
    body,
    '📈 Zezo companies',
    'The airport, arena, harbor and metro belong to the city. You can own shares.',
  );
  COS.show(body, (list) => show(body, list), 'Opening the stock register…');
}

function show(body: HTMLElement, list: CityCompany[]) {
  const rules = `Every company earns coins each day from what players build and buy. That income is shared by share: own 10 of 1,000 shares and you get 1% of it. The price rises as more shares are owned. You can own up to ${percent(MAX_OWNED_SHARE)} of a company and sell back to the city for ${percent(REFUND_SHARE)} of the price.`;
  const more = `The city's own people fly, race and play there, too. For every ${ISSUE.players} players the city issues ${pts(ISSUE.shares)} more shares of each company: yours stay as many, and are a smaller part of it.`;
  explained(body, 'shares', rules, more);
  if (ZEZO.me && list.some(({ mine, pending }) => mine || pending)) showDividends(body, list);
  for (const company of list) showCompany(body, company);
  showExchange(body);
  const { coFocus } = ZEZO;
  ZEZO.coFocus = undefined;
  if (!coFocus) return;
  const focus = `[data-company="${coFocus}"]`;
  body.querySelector(focus)?.classList.add('focus');
  followPart(focus);
}

function showExchange(body: HTMLElement) {
  if (!hasEntry('exchange') || notSuggested.exchange?.()) return;
  const box = v3Box(body, 'Shares for $KORL');
  const about =
    'On the Zezo Exchange you buy them from other players, too. They are kept apart from those for coins, and pay the same dividends.';
  box.append(el('p', null, about));
  v3Btn(box, 'Zezo Exchange', () => cgGo('exchange'), 'ghost');
}

function showDividends(body: HTMLElement, list: CityCompany[]) {
  const waiting = list.reduce((sum, { pending }) => sum + pending, 0);
  const box = v3Box(body, 'Your dividends', 'rich');
  kv(box, 'Waiting', coins(waiting), 'gold');
  if (waiting) v3Btn(box, '💰 Collect dividends', collect, 'coin');
  else box.append(el('small', null, 'They come once a day, for every share that you held all day.'));
}

function collect(button: HTMLButtonElement) {
  const onSuccess = ({ paid, list }: { paid: number; list: CityCompany[] }) => {
    COS.set(list);
    return `💰 +${coins(paid)}`;
  };
  return zezoAct('empire_co_claim', {}, onSuccess, button);
}

/** Formats coins with decimals, as a share often earns less than one a day. */
function exactCoins(amount: number) {
  return `${amount.toLocaleString('en-US', { maximumFractionDigits: 2 })} ¢`;
}

function showCompany(body: HTMLElement, company: CityCompany) {
  const { code, icon, name, about, profit, per_share, price, sold, shares, holders, mine, top } = company;
  const box = v3Box(body, `${icon} ${name}`, 'ccompany');
  box.dataset.company = code;
  const holding = `${pts(sold)} / ${pts(shares)} · ${holders} ${holders === 1 ? 'holder' : 'holders'}`;
  box.append(el('p', null, about));
  figuresOf(box, {
    'Income per day': profit,
    'Per share per day': exactCoins(per_share),
    'Share price': price,
  });
  kv(box, 'Owned by players', holding);
  box.append(barOf(sold, shares));
  kv(box, 'Yield', `${(price ? (100 * per_share) / price : 0).toFixed(2)}% a day`);
  if (mine) {
    kv(
      box,
      'You own',
      `${pts(mine)} ${mine === 1 ? 'share' : 'shares'} (${((100 * mine) / shares).toFixed(1)}%)`,
    );
    kv(box, 'Your income', `${exactCoins(mine * per_share)} a day`);
  }
  if (top.length) kv(box, 'Top holders', top.map(({ h, n }) => `${h} ${pts(n)}`).join(' · '));
  if (ZEZO.me) showTrade(box, company);
}
