import { type NetAgent, type NetMe, networkRules } from '../../../../../records/agents/network.ts';
import { VAULT_GROUP } from '../../../../../records/furnishing/furniture.ts';
import { cgGo } from '../../../../map/showing.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { hasEntry } from '../../../../panel/menu/menu.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { askNumber } from '../../../../shared/ask.ts';
import { el } from '../../../../shared/elements.ts';
import { pieceGrid } from '../../../markets/storage/piece.ts';
import { fx } from '../../zezo-exchange/figures.ts';
import { furnitureOf, pictureOf } from '../network-data.ts';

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
  box.append(el('p', null, 'Tap the furniture that it should sell:'));
  const pieces = items.map((item) => ({
    ...item,
    home: false,
    free: true,
    vault: furnitureOf(item.code)?.cat === VAULT_GROUP,
  }));
  pieceGrid(box, pieces, chosen, ({ id }) => {
    if (!chosen.delete(id)) chosen.add(id);
    refreshScreen('network');
  });
  const button = v3Btn(box, 'Give selected items to the shop', (pressed) => give(id, pressed));
  button.disabled = !chosen.size || listings.length >= networkRules.things;
}

async function give(agent: number, button: HTMLButtonElement) {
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
