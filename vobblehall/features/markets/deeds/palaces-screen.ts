import { percent } from '../../../../records/text.ts';
import { PALACE, PALACE_BONUS, PALACE_FEE, PALACES, type Palaces } from '../../../../records/wallet/deeds.ts';
import { showFailure, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { askNumber } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { pts, shortAddress } from '../../../shared/format.ts';
import { chainName } from '../../../shared/real.ts';
import { buttonRow } from '../../land/card.ts';
import { lotPicture } from '../../land/lot-picture.ts';
import { showPlot } from '../../land/show-plot.ts';
import { fairPrices } from '../../money/fair-prices.ts';
import { hasWallet } from '../../wallet/wallet-here.ts';
import { pkOpen } from '../../worlds/zire-vivi/parks.ts';
import { avaxText, dUsd, korlOf } from './deed-state.ts';
import { buyListed, buyNew, list, unlist } from './palace-deals.ts';
import { NAME, PALACE_STATE, readPalaces, wei } from './palace-state.ts';

export function screen(body: HTMLElement) {
  v3Head(body, `🏛️ ${NAME}`, `Limited edition · only ${PALACES} exist · owned on-chain`);
  const hero = v3Box(body, null, 'rich');
  const header = el('header', 'cth');
  header.append(
    el('b', null, `+${percent(PALACE_BONUS)} on all your coin income`),
    lotPicture({ x: 0, y: 0, handle: '', item: PALACE }),
  );
  void readPalaces();
  const palaces = PALACE_STATE.d;
  hero.append(header, el('p', null, ABOUT));
  if (palaces?.own) hero.append(el('p', null, 'A second palace adds nothing.'));
  if (!palaces && PALACE_STATE.hasFailed)
    return showFailure(body, 'Could not load. Try again in a moment.', () => readPalaces(true));
  if (!palaces) return void body.append(el('p', 'cnone', 'Loading…'));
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
    'A game item, not an investment. The bonus pays in-game coins only and does not count for the weekly prize race. If you sell or move the NFT, the palace leaves your park.';
  body.append(el('small', null, terms));
}

const ABOUT = `Place it in your Zire Vivi. While it stands there you earn ${percent(PALACE_BONUS)} extra coins on rent, park, tourism and farm income on every map.`;

function showOwn(body: HTMLElement, { own, placed, in_park, earned }: Palaces) {
  const box = v3Box(body, '🏛️ Your palace', 'awning');
  const row = buttonRow(box);
  const toPark = () => pkOpen('', { tool: PALACE });
  if (!placed && !in_park) {
    row.before(
      el('p', null, `You own ${own}. Place it in your Zire Vivi to switch on the +${percent(PALACE_BONUS)}.`),
    );
    v3Btn(row, 'Place it in my park', toPark);
    return;
  }
  const sum = earned ? ` Earned so far: ${pts(earned)}.` : '';
  const place = in_park ? 'in your park' : 'in the city';
  row.before(el('p', null, `It stands ${place}. The +${percent(PALACE_BONUS)} is active.${sum}`));
  v3Btn(row, '👀 Show', () => (placed ? showPlot(placed) : pkOpen()), 'ghost');
  if (placed) v3Btn(row, '🎢 Move it into my park', toPark, 'ghost');
}

function offerNew(body: HTMLElement, { price_avax, price_korl }: Palaces, left: number) {
  const box = v3Box(body, `Buy one of the last ${left}`);
  const text = `You pay once, on ${chainName()}. The NFT goes to your wallet and is yours: keep it, or sell it to another player later.`;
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
      el('b', null, `#${id} · ${handle || shortAddress(owner)}`),
      el('small', null, price ? `For sale: ${korl} $KORL` : 'Not for sale'),
    );
    if (mine && price) v3Btn(row, 'Stop selling', (button) => unlist(button, id), 'ghost');
    else if (mine) v3Btn(row, 'Sell', (button) => sell(button, id), 'ghost');
    else if (price) v3Btn(row, 'Buy', (button) => buyListed(button, id, price));
    box.append(row);
  }
}

async function sell(button: HTMLButtonElement, id: number) {
  if (!hasWallet()) return;
  const price = await askNumber({
    title: 'Your price in $KORL',
    text: `The buyer pays this; you get ${100 - PALACE_FEE}%, ${PALACE_FEE}% goes to the treasury.`,
    ...(await fairPrices('palaces', id)),
    parts: true,
    yes: 'Sell',
  });
  const thousandths = Math.round((price ?? 0) * 1000);
  if (!thousandths) return;
  const text = `Your palace is for sale for ${amount(thousandths / 1000)} $KORL.`;
  await list(button, id, BigInt(thousandths) * 10n ** 15n, text);
}

function amount(korl: number) {
  const digits = korl >= 1000 ? 0 : korl >= 10 ? 1 : 3;
  return korl.toLocaleString('en-US', { minimumFractionDigits: digits, maximumFractionDigits: digits });
}
