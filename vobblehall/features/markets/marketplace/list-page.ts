import { go } from '../../../core/page/tabs.ts';
import { verified } from '../../../core/player.ts';
import { backButton, v3Btn, v3Head } from '../../../panel/kit.ts';
import { debounce } from '../../../shared/debounce.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { applyFilters, choose, filters, type Order, shown } from './choice.ts';
import { showFilters, type Update } from './filters.ts';
import { grid } from './grid.ts';
import { FOR_PLAYERS, invite, inviteMakers } from './invitation.ts';
import { MK, reloadList } from './list.ts';
import { categories, hasMoreOffers } from './markets.ts';
import { isOnPage } from './navigation.ts';
import { priceOf } from './prices.ts';
import { showSelling } from './selling.ts';

/** Whether the filters are open, on screens without room beside the offers. */
let isOpen = false;

/** Shows all offers. Returns a function that updates them. */
export function offerList(host: HTMLElement, notice = ''): Update {
  showTitle(host);
  if (notice) host.append(el('p', 'cbox rich', notice));
  if (!shown.items.length) choose();
  const parts: Update[] = [];
  const update = () => {
    for (const part of parts) part();
  };
  parts.push(figures(host));
  invite(host);
  inviteMakers(host);
  parts.push(unreachableMarkets(host), chips(host, update));
  const body = el('div', 'mkbody');
  const column = el('aside', 'mkfilters');
  column.ariaLabel = 'Filters';
  const results = el('div', 'mkresults');
  body.append(column, results);
  host.append(body);
  parts.push(showFilters(column, update), bar(results, column, update), grid(results, update));
  if (!verified() && notice !== FOR_PLAYERS) host.append(el('p', 'cnote', FOR_PLAYERS));
  if (!isOnPage()) showOwn(host);
  showSelling(host);
  const terms =
    'Prices are in $KORL, AVAX or city coins. Every market keeps its own rules and fees, and you always see them before you pay.';
  host.append(el('small', null, terms));
  update();
  return update;
}

function showTitle(host: HTMLElement) {
  if (!isOnPage()) return v3Head(host, '🛍️ Marketplace', 'Everything players sell, in one place');
  backButton(host, 'Korl Zezo', () => go('zezo')).title = 'Back to Korl Zezo';
  const line = 'Everything for sale in Korl Zezo, in one place. Paid in $KORL, AVAX or city coins.';
  const head = el('header', 'cgh');
  const title = el('h2', null, 'Korl ');
  title.append(el('em', null, 'Marketplace'));
  head.append(title, el('small', null, line));
  host.append(head);
}

function figures(host: HTMLElement): Update {
  const box = el('div', 'mkfigures');
  host.append(box);
  return () => {
    const items = MK.L ?? [];
    const prices = items.filter(({ korl, ends }) => korl && !ends).map(({ korl }) => korl);
    const auctions = items.filter(({ ends }) => ends).length;
    const all = [
      [pts(items.length) + (hasMoreOffers('all') ? '+' : ''), 'for sale'],
      [prices.length ? pts(Math.min(...prices)) : '-', 'lowest $KORL price'],
      [pts(auctions), auctions === 1 ? 'live auction' : 'live auctions'],
    ] as const;
    const figures = all.map(([value, label]) => {
      const figure = el('span');
      figure.append(el('b', null, value), el('small', null, label));
      return figure;
    });
    box.replaceChildren(...figures);
  };
}

/** Names the markets that didn't answer. */
function unreachableMarkets(host: HTMLElement): Update {
  const box = el('section', 'cbox mksilent');
  const text = el('p');
  box.role = 'status';
  box.append(text);
  v3Btn(box, 'Try again', reloadList, 'ghost');
  host.append(box);
  return () => {
    const names = [...new Set(MK.silent.map(({ title }) => title))];
    box.hidden = !names.length;
    text.textContent = `Can't be reached right now: ${names.join(', ')}.`;
  };
}

function chips(host: HTMLElement, changed: Update): Update {
  const row = el('div', 'mkcats');
  row.role = 'group';
  row.ariaLabel = 'Markets';
  const all = [{ cat: 'all', title: 'All' }, ...categories()].map(({ cat, title }) => {
    const chip = el('button', 'btn sm ghost pill');
    const count = el('small');
    chip.type = 'button';
    chip.append(el('span', null, title), count);
    chip.onclick = () => {
      choose({ cat });
      changed();
    };
    row.append(chip);
    return { cat, chip, count };
  });
  host.append(row);
  return () => {
    for (const { cat, chip, count } of all) {
      const items = (MK.L ?? []).filter(({ market }) => cat === 'all' || market.cat === cat);
      count.textContent = pts(items.length) + (hasMoreOffers(cat) ? '+' : '');
      chip.classList.toggle('on', filters.cat === cat);
      chip.ariaPressed = String(filters.cat === cat);
    }
  };
}

function bar(results: HTMLElement, column: HTMLElement, changed: Update): Update {
  const row = el('div', 'mkbar');
  const search = el('input');
  Object.assign(search, { type: 'search', placeholder: 'Search name or seller', autocomplete: 'off' });
  search.ariaLabel = 'Search the marketplace';
  search.enterKeyHint = 'search';
  const field = el('label', 'cfield');
  field.append(search);
  debounce(search, () => void applyFilters({ q: search.value }, changed));
  const sorted = el('label', 'cfield');
  const order = el('select');
  order.ariaLabel = 'Sort';
  const orders: [Order, string][] = [
    ['feat', 'Featured'],
    ['low', 'Lowest price'],
    ['high', 'Highest price'],
    ['end', 'Ending soon'],
  ];
  if (MK.watch) orders.push(['watch', 'Most watched']);
  for (const [value, text] of orders) order.append(new Option(text, value));
  order.onchange = () => void applyFilters({ so: order.value as Order }, changed);
  sorted.append(order);
  const toggle = v3Btn(
    row,
    'Filters',
    () => {
      isOpen = !isOpen;
      changed();
    },
    'ghost mkopen',
  );
  row.append(field, sorted);
  results.append(row);
  return () => {
    if (document.activeElement !== search) search.value = filters.q;
    order.value = filters.so;
    column.classList.toggle('open', isOpen);
    toggle.textContent = isOpen ? 'Hide filters' : 'Filters';
    toggle.ariaExpanded = String(isOpen);
  };
}

/** Lists the player's own offers in the panel, where the filter for them isn't visible. */
function showOwn(host: HTMLElement) {
  const own = (MK.L ?? []).filter(({ mine }) => mine);
  if (!own.length) return;
  const list = el('div', 'cfly');
  for (const item of own) {
    const row = el('div');
    const name = el('b', null, item.name);
    name.translate = !item.isNamed;
    row.append(el('i', null, item.emo), name, el('small', null, `${item.market.tag} · ${priceOf(item)}`));
    v3Btn(row, 'Manage', () => item.market.manage(item), 'ghost');
    list.append(row);
  }
  host.append(el('h4', 'cqh', 'Your listings'), list);
}
