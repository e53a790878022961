import { CRCATS, crCat } from '../../../../records/creations/categories.ts';
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { verified } from '../../../core/player.ts';
import { choiceOf, sayFailed, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { readNumber } from '../../../shared/read-number.ts';
import { join, START } from '../../land/join.ts';
import { CR, CRW, crLoad } from '../state.ts';
import { buy, cancelOffer, offer } from '../trading/buying.ts';
import { chosen, type Order, wish } from '../trading/choice.ts';
import { type CardAction, crCard } from './card.ts';
import { cardGrid } from './card-grid.ts';

const PAUSE = 300;

const ORDERS: [Order, string][] = [
  ['new', 'Newest'],
  ['low', 'Lowest price'],
  ['high', 'Highest price'],
];

/** What players have put on chain, for everybody to look at. */
export function marketTab(body: HTMLElement) {
  const items = CR.market?.items;
  if (!items) return sayFailed(body, 'The market could not be read.', again);
  const update = () => {
    const found = chosen(items, wish);
    cards.show(found);
    none.hidden = found.length > 0;
    if (wish.find !== null) none.textContent = 'Its maker keeps this one, or it is not onchain yet.';
    else
      none.textContent = items.length
        ? 'Nothing matches. Try another word or category.'
        : 'Nothing here yet. Be the first: make something for free, put it onchain and set your price.';
  };
  if (wish.find === null) showFilters(body, items, update);
  else showAlone(body);
  const none = el('p', 'cnone');
  body.append(none);
  const cards = cardGrid(body, (work) => crCard(work, actionsFor(work)));
  cards.grid.classList.toggle('alone', wish.find !== null);
  update();
}

async function again(button: HTMLButtonElement) {
  button.disabled = true;
  await crLoad();
  CRW.render?.();
}

/** Who has followed a link sees that work first, and reads what this is. */
function showAlone(body: HTMLElement) {
  const row = el('div', 'cbox wkleft');
  const words = el('div');
  const line = verified()
    ? 'Showing one shared item.'
    : 'Made by a player of Korl Zezo, a city that players build together.';
  words.append(el('b', null, line));
  row.append(words);
  if (!verified()) v3Btn(row, START, join);
  const showAll = () => {
    wish.find = null;
    CRW.render?.();
  };
  v3Btn(row, 'Show the whole market', showAll, 'ghost');
  body.append(row);
}

function showFilters(body: HTMLElement, items: CreationRecord[], update: () => void) {
  const set = (change: Partial<typeof wish>) => {
    Object.assign(wish, change);
    update();
  };
  const known = new Set(items.map(crCat));
  const categories = CRCATS.filter(([key]) => key === 'all' || known.has(key));
  if (!categories.some(([key]) => key === wish.mk)) wish.mk = 'all';
  const chips = choiceOf('Categories', categories, wish.mk, (mk) => set({ mk }));
  chips.className = 'wkchips';
  const row = el('div', 'wkfilters');
  const search = field(row, '🔍 Search name or creator', wish.q);
  search.type = 'search';
  let timer = 0;
  search.oninput = () => {
    clearTimeout(timer);
    timer = window.setTimeout(() => set({ q: search.value }), PAUSE);
  };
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
    const bound = field(more, hint, wish[name] ? pts(wish[name]) : '');
    bound.inputMode = 'numeric';
    bound.onchange = () => set({ [name]: readNumber(bound.value) || 0 });
  }
  more.append(choiceOf('Order', ORDERS, wish.so, (so) => set({ so })));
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
  set: (change: Partial<typeof wish>) => void,
) {
  const label = el('label', 'ccheck');
  const box = el('input');
  box.type = 'checkbox';
  box.checked = wish[name];
  box.onchange = () => set({ [name]: box.checked });
  label.append(box, el('span', null, text));
  row.append(label);
}

function actionsFor(work: CreationRecord): CardAction[] {
  const { price, my_offer: mine, owned } = work;
  const also = tokenPage(work)
    ? [{ text: '⛓️', title: 'Snowtrace', isSign: true, press: () => open(tokenPage(work)) }]
    : [];
  const cancel = {
    text: 'Cancel offer',
    isQuiet: true,
    press: (button: HTMLButtonElement) => cancelOffer(work, button),
  };
  const bids = mine ? [cancel] : [];
  if (owned) return [{ text: 'Yours', isQuiet: true, press: showMine }, ...bids, ...also];
  const bid = {
    text: mine ? `Change offer (${pts(mine)})` : '💬 Make an offer',
    isQuiet: true,
    press: (button: HTMLButtonElement) => offer(work, button),
  };
  const sale = { text: `🛒 Buy ${pts(price)}`, press: (button: HTMLButtonElement) => buy(work, button) };
  return [...(price ? [sale] : []), bid, ...bids, ...also];
}

/** Where everybody can check what the chain says about a work. */
function tokenPage({ token }: CreationRecord) {
  const { chainExplorer, chainNetwork, creations } = SETTINGS;
  return chainNetwork === 'local' || !chainExplorer ? '' : `${chainExplorer}/nft/${creations}/${token}`;
}

function showMine() {
  CR.tab = 'mine';
  CRW.render?.();
}
