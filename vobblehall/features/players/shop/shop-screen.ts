import { cgGo } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { folded } from '../../../panel/folded.ts';
import { sayFailed, titleOf, v3Box, v3Btn } from '../../../panel/kit.ts';
import { cgTile, leadsSomewhere } from '../../../panel/menu/menu.ts';
import { partsBar } from '../../../panel/parts-bar.ts';
import { refreshScreen, showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { tlwdBox } from '../../wallet/wallet-discount.ts';
import { showBoosts } from './boosts.ts';
import { showFun } from './fun.ts';
import { keepGoodsUpToDate, readShop, shopGoods } from './goods.ts';
import { showStyles } from './style.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** The part of the Shop that is open. */
    shopTab?: 'boost' | 'style' | 'fun' | 'more';
  }
}

const PARTS = [
  ['boost', '⚡', 'Boosts'],
  ['style', '🎨', 'Style'],
  ['fun', '🎆', 'Fun'],
  ['more', '⭐', 'More'],
] as const;

const SHOPS = [
  'vip',
  'coinshop',
  'pets',
  'cars',
  'style',
  'gear',
  'lakehouse',
  'korl',
  'storage',
  'deeds',
  'nftmarket',
  'xshop',
];

/** What $KORL buys for an empire and for a name, and the way to the city's other shops. */
export function screen(body: HTMLElement) {
  const open = ZEZO.shopTab ?? 'boost';
  titleOf(body, '🛍️ Shop', 'Make your empire stronger and your name stand out');
  partsBar(body, 'Shop', PARTS, open, (part) => {
    ZEZO.shopTab = part;
    refreshScreen('store');
  });
  if (open === 'more') return showOthers(body);
  const { worlds, look, failed } = shopGoods();
  if (failed) return sayFailed(body, 'Could not load. Try again in a moment.', readShop);
  if (!worlds) return void body.append(el('div', 'cwait'), el('div', 'cwait'));
  if (open === 'boost') showBoosts(body, worlds);
  else if (open === 'style') showStyles(body, worlds, look);
  else showFun(body, worlds, look);
  showPayment(body);
}

export function install() {
  keepGoodsUpToDate();
}

/** Below the goods: first comes what there is. */
function showPayment(body: HTMLElement) {
  const box = v3Box(body, 'How you pay');
  const ways = el('p', 'cways');
  ways.append(
    wayToPay('💎 ', '$KORL', ' 5% cheaper · 🔥 50% burned'),
    wayToPay('🔺 ', 'AVAX or any token', ' · to the treasury'),
  );
  box.append(ways);
  tlwdBox(box);
  folded(body, 'korl', 'What is $KORL, and how do I get it?', aboutKorl);
}

function wayToPay(icon: string, coin: string, text: string) {
  const way = el('span', null, icon);
  way.append(el('b', null, coin), text);
  return way;
}

function showOthers(body: HTMLElement) {
  const tiles = el('div', 'cqs');
  tiles.append(...SHOPS.map((key) => cgTile(key)).filter((tile) => tile !== undefined));
  body.append(el('p', null, 'Other things to buy in the city:'), tiles);
}

function aboutKorl(part: HTMLElement) {
  const needless =
    "It is the token behind the city, kept in a wallet of your own. You don't need it to play:";
  const text = `${needless} land, shops and homes cost coins, and coins are free every day.`;
  const swap = 'Whoever has AVAX or another token can pay with that right away.';
  const row = el('div', 'crow');
  if (!ZEZO.me?.wallet) v3Btn(row, 'Link my wallet', () => showScreen('holder'), 'ghost');
  if (V3P.trade) v3Btn(row, 'Buy $KORL', () => showScreen('trade'), 'ghost');
  if (leadsSomewhere('korlpage')) v3Btn(row, 'About $KORL', () => cgGo('korlpage'), 'ghost');
  part.append(el('p', null, text), el('p', null, swap), row);
}
