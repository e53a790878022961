import { type RoundStock, WORTH } from '../../../../records/trading/predictions.ts';
import { choiceOf } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { takeNumbers } from '../../../shared/number-input.ts';
import { priceButtons } from '../near-prices.ts';
import { deskPrice } from '../prices.ts';
import { pointsLine } from './card-parts.ts';
import { type Draft, draftOf, TOP } from './draft.ts';
import { changed } from './submit.ts';
import { WEEK } from './week.ts';

const sides = [
  ['long', 'Long'],
  ['short', 'Short'],
] as const;
const steps = [
  [1, '1x'],
  [2, '2x'],
  [3, '3x'],
] as const;
/** Suggested prices, in percent from the current one. */
const moves = [1, 2, 4];
/** Callbacks that add suggestions to cards which were built before the prices were loaded, by symbol. */
const late = new Map<string, () => void>();

/** Adds suggestions to these cards. */
export function offerPrices() {
  for (const [symbol, offer] of late) {
    if (!deskPrice(symbol)) continue;
    late.delete(symbol);
    offer();
  }
}

/** The form for a prediction. Starts with the direction, and then shows all other fields. */
export function fieldsOf({ symbol }: RoundStock) {
  const draft = draftOf(symbol);
  const target = field(symbol, draft, 'target', 'Friday close $');
  const quick = el('div', 'pquick');
  const rest = el('div', 'prest');
  // Suggests prices for the selected direction.
  const offer = () => {
    const price = deskPrice(symbol)?.price;
    const sign = draft.direction === 'short' ? -1 : 1;
    quick.replaceChildren(...priceButtons(price, sign, moves, target.input));
    for (const input of rest.querySelectorAll('input'))
      input.placeholder = `e.g. ${(price ?? 189.5).toFixed(2)}`;
  };
  const side = choiceOf<Draft['direction']>(`${symbol} side`, sides, draft.direction, (direction) => {
    draft.direction = direction;
    rest.hidden = false;
    offer();
    changed();
    const bar = $('submitbar')?.getBoundingClientRect().top ?? innerHeight;
    if (rest.getBoundingClientRect().bottom > bar) side.scrollIntoView({ behavior: 'smooth' });
  });
  side.classList.add('pside');
  // These words have several meanings, so their translations need a context.
  for (const button of side.querySelectorAll('button'))
    button.dataset.meant = String(button.textContent).toUpperCase();
  const leverage = choiceOf('Leverage', steps, draft.leverage, (chosen) => {
    draft.leverage = chosen;
    changed();
  });
  const row = el('div', 'plever');
  row.append(el('span', null, 'Leverage'), leverage);
  rest.hidden = !draft.direction;
  rest.append(target.row, quick, row, moreOf(symbol, draft), star(symbol), pointsLine(symbol));
  offer();
  if (!deskPrice(symbol)) late.set(symbol, offer);
  return [side, rest];
}

function field(symbol: string, draft: Draft, key: 'target' | 'high' | 'low', text: string) {
  const row = el('label', 'cfield');
  const input = takeNumbers(el('input'), { empty: 0, parts: true });
  input.value = draft[key];
  input.ariaLabel = `${symbol} ${text.replace(/ \$.*/, '')}`;
  input.oninput = () => {
    draft[key] = input.value;
    changed();
  };
  row.append(el('span', null, text), input);
  return { row, input };
}

/** Optional fields for more points. */
function moreOf(symbol: string, draft: Draft) {
  const more = el('details', 'pmore');
  more.open = Boolean(draft.high || draft.low);
  const row = el('div', 'crow');
  row.append(
    field(symbol, draft, 'high', 'Week high $ (optional)').row,
    field(symbol, draft, 'low', 'Week low $ (optional)').row,
  );
  const most = WORTH.high.most + WORTH.low.most;
  more.append(el('summary', null, `Week high and low: up to +${most}`), row);
  return more;
}

export function usedTop() {
  return [...WEEK.mine.values()].find(({ top_pick }) => top_pick)?.symbol;
}

/** Marks the stock as top pick. Only one a week is possible. */
function star(symbol: string) {
  const used = usedTop();
  const button = el('button', 'pstar');
  button.type = 'button';
  button.disabled = used !== undefined;
  button.textContent = used
    ? `Top pick already used on ${used}`
    : `★ Top pick: +${WORTH.topPick} if it gains the most`;
  button.value = symbol;
  button.ariaPressed = String(TOP.symbol === symbol);
  button.onclick = () => {
    TOP.symbol = TOP.symbol === symbol ? undefined : symbol;
    for (const each of document.querySelectorAll<HTMLButtonElement>('.pstar'))
      each.ariaPressed = String(each.value === TOP.symbol);
    changed();
  };
  return button;
}
