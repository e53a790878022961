import { percent } from '../../../records/text.ts';
import { COINS_PER_DOLLAR, citySale, coinPacks, KORL_DISCOUNT } from '../../../records/wallet/payments.ts';
import { v3Head } from '../../panel/kit.ts';
import { markPrice } from '../../panel/play-prices.ts';
import { COIN } from '../../shared/address.ts';
import { el } from '../../shared/elements.ts';
import { korlPay } from './payments/korl-pay.ts';
import { openChains } from './payments/other-chains.ts';
import { discountLine } from './wallet-discount.ts';

const FAVOURITE = 'Tycoon';

export function screen(body: HTMLElement) {
  v3Head(body, '🪙 Buy city coins', 'Plots, farms, houses and rides: everything that costs coins');
  const { length: chains } = openChains();
  const others = chains > 1 ? `, AVAX, or any token on ${chains} chains` : ', AVAX or other coins';
  const text = `Pay with $KORL (${percent(KORL_DISCOUNT)} cheaper, ${citySale.burned}% burned)${others}. You choose after you pick a pack.`;
  const packs = el('div', 'cqs cpacks');
  packs.append(...coinPacks.map(packTile));
  const use = 'Coins are for the city only: plots, buildings, farms, rides and upgrades.';
  body.append(el('p', null, text), discountLine(), packs, el('small', null, use));
}

function packTile([dollars, name]: (typeof coinPacks)[number], index: number) {
  const coins = (dollars * COINS_PER_DOLLAR).toLocaleString('en-US');
  const tile = el('button', 'citem');
  tile.type = 'button';
  const price = el('span', 'btn sm', `$${dollars}`);
  markPrice(price, `for $${dollars}`);
  if (name === FAVOURITE) tile.classList.add('rich');
  else price.classList.add('ghost');
  const pile = el('span', 'cpile');
  for (let coin = 0; coin < 2 * index + 1; coin++) {
    const picture = el('img');
    picture.src = COIN;
    picture.alt = '';
    pile.append(picture);
  }
  tile.append(pile, el('b', null, name), el('em', null, `🪙 ${coins}`), price);
  tile.onclick = () =>
    korlPay('coins', { code: String(dollars) }, tile, `🪙 +${coins} city coins!`, `${coins} city coins`);
  return tile;
}
