import '../../../../page/look/long-row.css';
import { CRCATS } from '../../../../records/creations/categories.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { debounce } from '../../../shared/debounce.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { hasInvalidNumber, numberIn, takeNumbers } from '../../../shared/number-input.ts';
import { localNumbers } from '../../../shared/numbers.ts';
import { marketFilters, type Order } from '../market/choice.ts';

const ORDERS: [Order, string][] = [
  ['new', 'Newest'],
  ['low', 'Lowest price'],
  ['high', 'Highest price'],
];

export function showFilters(body: HTMLElement, update: () => void) {
  const set = (change: Partial<typeof marketFilters>) => {
    Object.assign(marketFilters, change);
    update();
  };
  const chips = choiceOf('Categories', CRCATS, marketFilters.mk, (mk) => set({ mk }));
  chips.className = 'clongrow';
  const row = el('div', 'wkfilters');
  const search = field(row, '🔍 Search name or creator', marketFilters.q);
  search.type = 'search';
  debounce(search, () => set({ q: search.value }));
  const more = el('div', 'wkmore');
  const open = v3Btn(
    row,
    'Filters',
    () => {
      open.ariaExpanded = String(more.classList.toggle('open'));
    },
    'ghost',
  );
  for (const [name, hint] of [
    ['pmin', 'Min $KORL'],
    ['pmax', 'Max $KORL'],
  ] as const) {
    const bound = field(more, hint, marketFilters[name] ? localNumbers(pts(marketFilters[name])) : '');
    takeNumbers(bound, { least: 0, empty: 0, parts: true });
    bound.onchange = () => hasInvalidNumber(bound, false) || set({ [name]: numberIn(bound) });
  }
  more.append(choiceOf('Order', ORDERS, marketFilters.so, (so) => set({ so })));
  toggle(more, 'For sale', 'o_sale', set);
  toggle(more, 'Has offers', 'o_offers', set);
  row.append(more);
  body.append(chips, row);
}

function field(row: HTMLElement, hint: string, value: string) {
  const label = el('label', 'cfield');
  const input = el('input');
  Object.assign(input, { placeholder: hint, ariaLabel: hint, value, autocomplete: 'off' });
  label.append(input);
  row.append(label);
  return input;
}

function toggle(
  row: HTMLElement,
  text: string,
  name: 'o_sale' | 'o_offers',
  set: (change: Partial<typeof marketFilters>) => void,
) {
  const label = el('label', 'ccheck');
  const box = el('input');
  box.type = 'checkbox';
  box.checked = marketFilters[name];
  box.onchange = () => set({ [name]: box.checked });
  label.append(box, el('span', null, text));
  row.append(label);
}
