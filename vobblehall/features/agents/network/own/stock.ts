import { type NetAgent, type NetMe, networkRules } from '../../../../../records/agents/network.ts';
import { toast } from '../../../../core/message.ts';
import { cgGo } from '../../../../map/showing.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { TOUCH } from '../../../../map/view/touch.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { hasEntry } from '../../../../panel/menu/menu.ts';
import { askNumber } from '../../../../shared/ask.ts';
import { el } from '../../../../shared/elements.ts';
import { fx } from '../../zezo-exchange/figures.ts';
import { furnitureOf, pictureOf } from '../network-data.ts';

const MAX_ROWS = 6;

/** Ids of the furniture that is selected for a shop. */
const chosen = new Set<number>();

export function showListings(box: HTMLElement, { listings }: NetAgent) {
  if (!listings.length) return;
  const list = el('div', 'netstock');
  list.append(...listings.map(listingLine));
  box.append(el('h4', null, `In the shop (${listings.length})`), list);
}

export function showStock(box: HTMLElement, { items }: NetMe, agent: NetAgent) {
  const { listings, id } = agent;
  showListings(box, agent);
  if (!items.length) return showNone(box);
  for (const item of chosen) if (!items.some(({ id }) => id === item)) chosen.delete(item);
  stockList(box, items);
  const button = v3Btn(box, 'Give selected items to the shop', (pressed) => give(id, pressed));
  button.disabled = listings.length >= networkRules.things;
}

/** A list in which several items can be selected. */
function stockList(box: HTMLElement, items: NetMe['items']) {
  const field = el('label', 'cfield');
  const list = el('select');
  list.multiple = true;
  list.size = Math.min(MAX_ROWS, items.length);
  for (const { id, name, fair } of items) {
    const option = el('option', null, fair === null ? name : `${name} · fair ${fx(fair)} $KORL`);
    option.value = String(id);
    option.selected = chosen.has(id);
    list.append(option);
  }
  list.onchange = () => {
    chosen.clear();
    for (const { value } of list.selectedOptions) chosen.add(Number(value));
  };
  // Phones have no such keys.
  const keys = TOUCH ? '' : ' (hold Ctrl or Shift to pick more)';
  field.append(el('span', null, `Your free furniture${keys}:`), list);
  box.append(field);
}

async function give(agent: number, button: HTMLButtonElement) {
  if (!chosen.size) return toast('Select items first');
  await zezoAct('net_stock', { p_id: agent, p_furn: [...chosen] }, 'Listed in the shop', button);
}

function showNone(box: HTMLElement) {
  const text =
    'You have no free furniture to sell. Buy some for your home, or let the agent restock from other shops.';
  box.append(el('p', null, text));
  if (hasEntry('homes')) v3Btn(box, '🛋️ Furnish my home', () => cgGo('homes'), 'ghost');
}

function listingLine({ id, code, price, floor, fair, busy }: NetAgent['listings'][number]) {
  const line = el('div');
  const text = el('span');
  const name = furnitureOf(code)?.name ?? code;
  const facts = [`floor ${fx(floor)}`, fair === null ? '' : `fair ${fx(fair)}`].filter(Boolean);
  text.append(el('b', null, `${name} · ${fx(price)} $KORL`), el('small', null, facts.join(', ')));
  line.append(pictureOf(code), text);
  if (busy) {
    line.append(el('small', 'gold', 'Being sold…'));
    return line;
  }
  const row = el('div', 'crow');
  v3Btn(row, 'Price', (button) => reprice(id, name, { price, fair }, button), 'ghost');
  const takeBack = (button: HTMLButtonElement) =>
    zezoAct('net_unlist', { p_listing: id }, 'Back in your furniture', button);
  v3Btn(row, 'Take back', takeBack, 'ghost');
  line.append(row);
  return line;
}

async function reprice(
  listing: number,
  name: string,
  { price: value, fair }: Pick<NetAgent['listings'][number], 'price' | 'fair'>,
  button: HTMLButtonElement,
) {
  const { least, most } = networkRules.prices;
  const price = await askNumber({
    title: `New price in $KORL for this ${name}`,
    value,
    // The server refuses prices that are far from the fair price.
    ...(fair && { least: Math.ceil(100 * least * fair) / 100, most: Math.floor(100 * most * fair) / 100 }),
    parts: true,
  });
  if (price) await zezoAct('net_price', { p_listing: listing, p_price: price }, 'Price set', button);
}
