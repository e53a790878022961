import { ZEZO } from '../../../map/state.ts';
import { headOf, showFailure } from '../../../panel/kit.ts';
import { cgTile } from '../../../panel/menu/menu.ts';
import { partsBar } from '../../../panel/parts-bar.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { showBoosts } from './boosts.ts';
import { showFun } from './fun.ts';
import { readShop, reloadGoodsOnChange, shopGoods } from './goods.ts';
import { aboutPrices, showPaymentOptions } from './how-to-pay.ts';
import { showStyles } from './style.ts';

declare module '../../../map/state.ts' {
  interface City {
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
  'lakes',
  'korl',
  'deeds',
  'nftmarket',
  'xshop',
];

export function screen(body: HTMLElement) {
  const open = ZEZO.shopTab ?? 'boost';
  headOf(body, '🛍️ Shop', 'Make your empire stronger and your name stand out');
  showPaymentOptions(body);
  partsBar(body, 'Shop', PARTS, open, (part) => {
    ZEZO.shopTab = part;
    refreshScreen('store');
  });
  if (open === 'more') return showOthers(body);
  const { worlds, look, failed } = shopGoods();
  if (failed) return showFailure(body, 'Could not load. Try again in a moment.', readShop);
  if (!worlds) return void body.append(el('div', 'cwait'), el('div', 'cwait'));
  if (open === 'boost') showBoosts(body, worlds);
  else if (open === 'style') showStyles(body, worlds, look);
  else showFun(body, worlds, look);
  aboutPrices(body);
}

export function install() {
  reloadGoodsOnChange();
}

function showOthers(body: HTMLElement) {
  const tiles = el('div', 'cqs');
  tiles.append(...SHOPS.map((key) => cgTile(key)).filter((tile) => tile !== undefined));
  body.append(el('p', null, 'Other things to buy in the city:'), tiles);
}
