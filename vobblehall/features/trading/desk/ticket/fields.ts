/*
 * Builds the select and the number fields of the order ticket. Neither function keeps state:
 * callers get the elements and read or update them directly.
 */
import { lab } from '../../../../core/page/prices.ts';
import { el } from '../../../../shared/elements.ts';
import { type NumberRules, takeNumbers } from '../../../../shared/number-input.ts';
import { TRADED } from '../../prices.ts';

/** A select with all traded assets, coins first. */
export function assetSelect(id: string, label: string) {
  const select = el('select');
  select.id = id;
  select.ariaLabel = label;
  for (const [title, isCoin] of [
    ['Crypto', true],
    ['Stocks', false],
  ] as const) {
    const group = el('optgroup');
    group.label = title;
    // Goes through the whole list once per group, which keeps its order within each. Assets
    // without a `crypto` flag count as stocks.
    for (const { symbol, name, crypto = false } of TRADED) {
      if (crypto !== isCoin) continue;
      const option = el('option', null, `${lab(symbol)} · ${name}`);
      option.value = symbol;
      group.append(option);
    }
    select.append(group);
  }
  return select;
}

/** A number field with a line of text above it. */
export function numberField(id: string, change: () => void, rules: NumberRules) {
  const row = el('label', 'cfield');
  const about = el('span');
  // The caller's rules come last, so they can override `parts`.
  const input = takeNumbers(el('input'), { parts: true, ...rules });
  Object.assign(input, { id, oninput: change });
  // Inside the label, the text in `about` names the input. It starts empty and is left to the
  // caller.
  row.append(about, input);
  return { row, about, input };
}
