import '../../../../page/look/long-row.css';
import { CRCATS } from '../../../../records/creations/categories.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { debounce } from '../../../shared/debounce.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { numberIn, reportInvalidNumber, takeNumbers } from '../../../shared/number-input.ts';
import { localNumbers } from '../../../shared/numbers.ts';
import { marketFilters, type Order } from '../market/choice.ts';
import { switchTab } from '../state.ts';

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
  const order = el('div', 'wkorder');
  order.append(choiceOf('Order', ORDERS, marketFilters.so, (so) => set({ so })));
  v3Btn(order, '✏️ Make something to sell', () => switchTab('make'), 'ghost');
  const row = el('div', 'wkfilters');
  const search = field(row, '🔍 Search name or creator', marketFilters.q);
  search.type = 'search';
  debounce(search, () => set({ q: search.value }));
  for (const [name, hint] of [
    ['pmin', 'Min $KORL'],
    ['pmax', 'Max $KORL'],
  ] as const) {
    const bound = field(row, hint, marketFilters[name] ? localNumbers(pts(marketFilters[name])) : '');
    takeNumbers(bound, { least: 0, empty: 0, parts: true });
    bound.onchange = () => reportInvalidNumber(bound, false) || set({ [name]: numberIn(bound) });
  }
  toggle(row, 'For sale', 'o_sale', set);
  toggle(row, 'Has offers', 'o_offers', set);
  body.append(chips, order, row);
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
  const show = () => {
    button.ariaPressed = String(marketFilters[name]);
    button.classList.toggle('ghost', !marketFilters[name]);
  };
  const button = v3Btn(row, text, () => {
    set({ [name]: !marketFilters[name] });
    show();
  });
  button.dataset.again = '';
  show();
}
