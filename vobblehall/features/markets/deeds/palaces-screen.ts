import { PALACE, PALACES, type Palaces } from '../../../../records/wallet/deeds.ts';
import { toast } from '../../../core/message.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { askNumber } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { isFixed } from '../../land/building-rules.ts';
import { buttonRow } from '../../land/card.ts';
import { lotPicture } from '../../land/lot-picture.ts';
import { showPlot } from '../../land/show-plot.ts';
import { avaxText, dShort, dUsd, korlOf } from './deed-state.ts';
import { buyListed, buyNew, list, unlist } from './palace-deals.ts';
import { known, NAME, readPalaces, wei } from './palace-state.ts';

const ALL_KORL = 1e9;

export function screen(body: HTMLElement) {
  v3Head(body, `🏛️ ${NAME}`, 'Limited edition · only 10 exist · owned on-chain');
  const hero = v3Box(body, null, 'rich');
  const header = el('header', 'cth');
  header.append(
    el('b', null, '+10% on all your coin income'),
    lotPicture({ x: 0, y: 0, handle: '', item: PALACE }),
  );
  const what =
    'Put it on 2 × 2 plots of your land in the city. While it stands there you earn 10% extra coins on your rent and on what visitors pay.';
  hero.append(header, el('p', null, what));
  void readPalaces();
  const palaces = known.d;
  if (!palaces) {
    const text = known.isMissing ? 'The palace is not switched on yet.' : 'Loading…';
    body.append(el('p', 'cnone', text));
    return;
  }
  const left = PALACES - palaces.minted;
  const isOpen = Boolean(palaces.contract && palaces.sale_open && left);
  const figures = v3Box(body);
  kv(figures, 'Sold', `${palaces.minted} / ${PALACES}`);
  kv(figures, 'First sale', isOpen ? 'Open' : left ? 'Opens soon' : 'Sold out');
  if (palaces.own) showOwn(body, palaces);
  if (isOpen) offerNew(body, palaces, left);
  else if (left) body.append(el('p', null, 'The first sale opens soon.'));
  if (palaces.tokens.length) showTokens(body, palaces);
  const terms =
    'A game item, not an investment. The bonus pays in-game coins only and does not count for contests. If you sell or move the NFT, the palace leaves your land.';
  body.append(el('small', null, terms));
}

function showOwn(body: HTMLElement, { own, placed, earned }: Palaces) {
  const box = v3Box(body, '🏛️ Your palace', 'awning');
  if (placed) {
    const sum = earned ? ` Earned so far: ${pts(earned)}.` : '';
    box.append(el('p', null, `It stands in the city. The +10% is active.${sum}`));
    v3Btn(box, '👀 Show', () => showPlot(placed), 'ghost');
    return;
  }
  box.append(el('p', null, `You own ${own}. Put it on your land to switch on the +10%.`));
  v3Btn(box, 'Place it on my land', place);
}

/** On the selected plot if it has room, else wherever the player has four empty plots in a square. */
async function place(button: HTMLButtonElement) {
  const plots = [ZEZO.sel, ...Object.values(ZEZO.map)].filter((plot) => plot !== null && hasRoom(plot));
  const at = plots[0];
  if (!at) return toast('It stands on 2 × 2 plots. Buy land until four of your empty plots make a square.');
  const { x, y } = at;
  const done = await zezoAct('empire_palace_place', { p_x: x, p_y: y }, '🏛️ Your palace stands!', button);
  await readPalaces(true);
  if (done) showPlot({ x: x + 1, y: y + 1 });
}

function hasRoom({ x, y }: Plot) {
  const square = [tileAt(x, y), tileAt(x + 1, y), tileAt(x, y + 1), tileAt(x + 1, y + 1)];
  return square.every((tile) => tile && v3Mine(tile) && !tile.item && !isFixed(tile));
}

function offerNew(body: HTMLElement, { price_avax, price_korl }: Palaces, left: number) {
  const box = v3Box(body, `Buy one of the last ${left}`);
  const text =
    'You pay once, on Avalanche. The NFT goes to your wallet and is yours: keep it, or sell it to another player later.';
  box.append(el('p', null, text));
  const row = buttonRow(box);
  const [avax, korl] = [wei(price_avax), wei(price_korl)];
  if (avax) v3Btn(row, `Buy with AVAX · ${avaxText(avax)}`, (button) => buyNew(button, 'avax', avax));
  const price = korlOf(korl);
  if (korl)
    v3Btn(
      row,
      `Buy with $KORL · ${amount(price)}${dUsd(price)}`,
      (button) => buyNew(button, 'korl', korl),
      'ghost',
    );
}

function showTokens(body: HTMLElement, { tokens }: Palaces) {
  const box = v3Box(body, 'The palaces');
  for (const { id, owner, handle, list_wei, mine } of tokens) {
    const row = el('div', 'coffer');
    const price = wei(list_wei);
    const korl = amount(korlOf(price));
    row.append(
      el('b', null, `#${id} · ${handle || dShort(owner)}`),
      el('small', null, price ? `For sale: ${korl} $KORL` : 'Not for sale'),
    );
    if (mine && price) v3Btn(row, 'Stop selling', (button) => unlist(button, id), 'ghost');
    else if (mine) v3Btn(row, 'Sell', (button) => sell(button, id), 'ghost');
    else if (price) v3Btn(row, 'Buy', (button) => buyListed(button, id, price));
    box.append(row);
  }
}

async function sell(button: HTMLButtonElement, id: number) {
  const price = await askNumber({
    title: 'Your price in $KORL',
    text: 'The buyer pays this; you get 95%, 5% goes to the treasury.',
    most: ALL_KORL,
    parts: true,
    yes: 'Sell',
  });
  const thousandths = Math.round((price ?? 0) * 1000);
  if (!thousandths) return;
  const text = `Your palace is for sale for ${amount(thousandths / 1000)} $KORL.`;
  await list(button, id, BigInt(thousandths) * 10n ** 15n, text);
}

/** Small amounts show their parts. */
function amount(korl: number) {
  const digits = korl >= 1000 ? 0 : korl >= 10 ? 1 : 3;
  return korl.toLocaleString('en-US', { minimumFractionDigits: digits, maximumFractionDigits: digits });
}
