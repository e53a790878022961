import { lab } from '../../../../core/page/prices.ts';
import { el } from '../../../../shared/elements.ts';
import { TRADED } from '../../prices.ts';

/** All that is traded, coins first. */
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

/** A field for a number, below a line about it. */
export function numberField(id: string, change: () => void) {
  const row = el('label', 'cfield');
  const about = el('span');
  const input = el('input');
  Object.assign(input, { id, inputMode: 'decimal', autocomplete: 'off', oninput: change });
  row.append(about, input);
  return { row, about, input };
}
