import { type Prediction, type RoundStock, WORTH } from '../../../../records/trading/predictions.ts';
import { choiceOf } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { takeNumbers } from '../../../shared/number-input.ts';
import { localNumbers } from '../../../shared/numbers.ts';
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

/** The form for a prediction. Shows the player's own one, which is final, or only the sides once the round is closed. */
export function fieldsOf({ symbol }: RoundStock, isOpen: boolean, own?: Prediction) {
  const draft = own ? draftFrom(own) : draftOf(symbol);
  const side = choiceOf<Draft['direction']>(`${symbol} side`, sides, draft.direction, (direction) => {
    draft.direction = direction;
    changed();
  });
  side.classList.add('pside');
  // These words have several meanings, so their translations need a context.
  for (const button of side.querySelectorAll('button'))
    button.dataset.meant = String(button.textContent).toUpperCase();
  const parts: HTMLElement[] = [side];
  if (isOpen || own) {
    const leverage = choiceOf('Leverage', steps, draft.leverage, (chosen) => {
      draft.leverage = chosen;
      changed();
    });
    const row = el('div', 'plever');
    row.append(el('span', null, 'Leverage'), leverage);
    const range = el('div', 'crow');
    range.append(
      field(symbol, draft, 'high', 'Week high $ (optional)'),
      field(symbol, draft, 'low', 'Week low $ (optional)'),
    );
    parts.push(row, field(symbol, draft, 'target', 'Friday close $'), range, star(symbol, own));
  }
  if (isOpen && !own) return [...parts, pointsLine(symbol)];
  for (const part of parts)
    for (const control of part.querySelectorAll<HTMLInputElement>('button, input')) control.disabled = true;
  return parts;
}

function draftFrom({ direction, leverage, target, high_target, low_target }: Prediction): Draft {
  const text = (price: number | null) => (price ? localNumbers(price.toFixed(2)) : '');
  return { direction, leverage, target: text(target), high: text(high_target), low: text(low_target) };
}

function field(symbol: string, draft: Draft, key: 'target' | 'high' | 'low', text: string) {
  const row = el('label', 'cfield');
  const input = takeNumbers(el('input'), { empty: 0, parts: true });
  input.value = draft[key];
  if (key === 'target') input.placeholder = localNumbers('e.g. 189.50');
  input.ariaLabel = `${symbol} ${text.replace(/ \$.*/, '')}`;
  input.oninput = () => {
    draft[key] = input.value;
    changed();
  };
  row.append(el('span', null, text), input);
  return row;
}

export function usedTop() {
  return [...WEEK.mine.values()].find(({ top_pick }) => top_pick)?.symbol;
}

/** Marks the stock as top pick. Only one a week is possible. */
function star(symbol: string, own?: Prediction) {
  const used = own ? undefined : usedTop();
  const row = el('div');
  const button = el('button', 'pstar');
  button.type = 'button';
  button.disabled = used !== undefined;
  button.textContent = used
    ? `Top pick already used on ${used}`
    : `★ Top pick: +${WORTH.topPick} if it gains the most`;
  button.value = symbol;
  button.ariaPressed = String(own ? own.top_pick : TOP.symbol === symbol);
  button.onclick = () => {
    TOP.symbol = TOP.symbol === symbol ? undefined : symbol;
    for (const each of document.querySelectorAll<HTMLButtonElement>('.pstar'))
      each.ariaPressed = String(each.value === TOP.symbol);
    changed();
  };
  row.append(button);
  return row;
}
