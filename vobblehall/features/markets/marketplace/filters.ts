import { verified } from '../../../core/player.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { debounce } from '../../../shared/debounce.ts';
import { el } from '../../../shared/elements.ts';
import { numberIn, reportInvalidNumber, setText, takeNumbers } from '../../../shared/number-input.ts';
import { swapSigns } from '../../../shared/numbers.ts';
import { applyFilters, choose, clearFilters, filters } from './choice.ts';
import { MK, reloadList } from './list.ts';
import { type MarketItem, mkRar, RARITIES, type Rarity } from './markets.ts';
import { showSelling } from './selling.ts';

/** Updates a part of the screen. */
export type Update = () => void;

/** Adds the filters. Each option shows how many offers match it. */
export function showFilters(column: HTMLElement, changed: Update): Update {
  const updates: Update[] = [];
  const group = (title: string) => {
    const part = el('fieldset');
    part.append(el('legend', null, title));
    column.append(part);
    return part;
  };
  const check = (
    part: HTMLElement,
    text: string,
    isOn: () => boolean,
    apply: (on: boolean) => void,
    counts: (item: MarketItem) => unknown,
  ) => {
    const label = el('label', 'ccheck');
    const box = el('input');
    const count = el('small');
    box.type = 'checkbox';
    box.onchange = () => {
      apply(box.checked);
      changed();
    };
    label.append(box, el('span', null, text), count);
    part.append(label);
    updates.push(() => {
      box.checked = isOn();
      count.textContent = String((MK.L ?? []).filter(counts).length);
    });
    return label;
  };

  const prices = el('div', 'mkprices');
  group('Price in $KORL').append(prices);
  updates.push(bound(prices, 'pmin', 'Min', 'Lowest price in $KORL', changed));
  updates.push(bound(prices, 'pmax', 'Max', 'Highest price in $KORL', changed));

  const payment = group('Pay with');
  for (const [coin, name] of [
    ['korl', '$KORL'],
    ['avax', 'AVAX'],
    ['coin', 'Zezo coins'],
  ] as const)
    check(
      payment,
      name,
      () => filters[coin],
      (on) => choose({ [coin]: on }),
      (item) => item[coin],
    );

  const rarityOf = ({ made }: MarketItem) => mkRar(made)?.rarity;
  const available = RARITIES.filter(({ rarity }) => MK.L?.some((item) => rarityOf(item) === rarity));
  const rare = available.length ? group('Rarity') : column;
  for (const { rarity, title, note } of available) {
    const others = () => filters.rar.filter((each: Rarity) => each !== rarity);
    const label = check(
      rare,
      title,
      () => filters.rar.includes(rarity),
      (on) => choose({ rar: on ? [...others(), rarity] : others() }),
      (item) => rarityOf(item) === rarity,
    );
    label.title = `${title} ${note}`.trim();
  }

  if (verified()) {
    const own = group('Show');
    const setterOf = (name: 'mine' | 'watch') => (on: boolean) => choose({ [name]: on });
    check(
      own,
      'My listings',
      () => filters.mine,
      setterOf('mine'),
      ({ mine }) => mine,
    );
    if (MK.watch)
      check(
        own,
        'Watching',
        () => filters.watch,
        setterOf('watch'),
        ({ wm }) => wm,
      );
  }
  showSelling(column);
  v3Btn(column, 'Reset filters', () => clearFilters(changed), 'ghost');
  v3Btn(column, '↻ Refresh', reloadList, 'ghost');
  return () => {
    for (const update of updates) update();
  };
}

function bound(
  row: HTMLElement,
  name: 'pmin' | 'pmax',
  hint: string,
  label: string,
  changed: Update,
): Update {
  const field = el('label', 'cfield');
  const input = takeNumbers(el('input'), { least: 0, empty: 0, parts: true });
  Object.assign(input, { placeholder: hint, ariaLabel: label });
  field.append(input);
  row.append(field);
  debounce(input, () => {
    if (!reportInvalidNumber(input, false)) void applyFilters({ [name]: numberIn(input) }, changed);
  });
  return () => {
    if (document.activeElement !== input)
      setText(input, filters[name] ? swapSigns(String(filters[name])) : '');
  };
}
