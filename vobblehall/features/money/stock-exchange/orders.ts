import {
  MIN_TRADE,
  type Position,
  type StockPrice,
  stockRules,
} from '../../../../records/money/stock-exchange.ts';
import { zezoT } from '../../../core/language/language.ts';
import type { Answer, ArgumentsFor, Name } from '../../../core/procedures.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { ask } from '../../../shared/ask.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { numberIn, numberInput, reportInvalidNumber } from '../../../shared/number-input.ts';
import { confirmPayment } from '../../land/new-land/paying.ts';
import { forgetPrices, priceText, sharesText } from './prices.ts';

const SHARE_AFTER_FEE = 1 - stockRules.fee / 100;
const MAX_SUGGESTED = 10_000;

/** The typed amount of coins, until the purchase. */
let typed = '';

/** Suggests a tenth of the player's balance. */
function suggestedCoins(balance: number) {
  return Math.min(MAX_SUGGESTED, Math.max(MIN_TRADE, Math.floor(balance / 1000) * 100));
}

export function coinsField(parent: HTMLElement) {
  const label = el('label', 'cfield ccoins');
  const suggested = String(suggestedCoins(ZEZO.me?.balance ?? 0));
  const onChange = (text: string) => {
    typed = text;
  };
  const field = numberInput(typed || suggested, onChange, { least: MIN_TRADE });
  field.ariaLabel = 'Coins';
  label.append(field, el('span', null, 'coins'));
  parent.append(label);
  return field;
}

/** Asks first. `digits` is the number of decimals of the shares in the message. */
export async function buy(
  { s, p }: StockPrice,
  field: HTMLInputElement,
  digits: number,
  button: HTMLButtonElement,
) {
  if (reportInvalidNumber(field)) return;
  const amount = numberIn(field);
  const title = `Buy ${s} for ${coins(amount)} at about ${priceText(p)}?`;
  if (!(await confirmPayment(amount, { title, yes: 'Buy' }))) return;
  const onSuccess = ({ qty }: { qty: number }) => {
    typed = '';
    return `📈 You own ${sharesText(qty, digits)} more ${s}`;
  };
  await trade('empire_stock_buy', { p_sym: s, p_coins: amount }, onSuccess, button);
}

export function sellButtons(row: HTMLElement, position: Position, isClosed: boolean) {
  for (const [label, part] of [
    ['Sell half', 0.5],
    ['Sell all', 1],
  ] as const) {
    const button = v3Btn(row, label, (pressed) => sell(position, part, pressed), 'ghost');
    button.ariaLabel = `${zezoT(label)} ${position.s}`;
    button.disabled = isClosed;
  }
}

async function sell(position: Position, part: 0.5 | 1, button: HTMLButtonElement) {
  if (isFresh(position, part)) return refuse('hold_15');
  const { s, value } = position;
  const label = part === 1 ? 'Sell all' : 'Sell half';
  const title = `${label} of your ${s} for about ${coins(Math.floor(value * part * SHARE_AFTER_FEE))}?`;
  if (!(await ask({ title, yes: 'Sell' }))) return;
  const message = ({ pnl }: { pnl: number }) =>
    pnl >= 0 ? `📈 Sold, profit +${coins(pnl)}` : `📉 Sold, loss ${coins(-pnl)}`;
  await trade('empire_stock_sell', { p_sym: s, p_part: part }, message, button);
}

/** Whether the sale would include shares that are too new. The oldest ones are sold first. */
function isFresh({ qty, free_at = '', fresh = 0 }: Position, part: number) {
  return Date.parse(free_at) > cityNow() && part * qty > qty - fresh;
}

async function trade<N extends Name>(
  action: N,
  args: ArgumentsFor<N>,
  message: (answer: Answer<N>) => string,
  button: HTMLButtonElement,
) {
  await zezoAct(
    action,
    args,
    (answer) => {
      forgetPrices();
      return message(answer);
    },
    button,
  );
  forgetPrices();
  refreshScreen('stocks');
  refreshScreen('nasdaq');
}
