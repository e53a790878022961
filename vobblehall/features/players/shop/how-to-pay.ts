import { cgGo } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { folded } from '../../../panel/folded.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { leadsSomewhere } from '../../../panel/menu/menu.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { tlwdBox } from '../../wallet/wallet-discount.ts';

/** Below the goods: first comes what there is. */
export function showPayment(body: HTMLElement) {
  const box = v3Box(body, 'How you pay');
  const ways = el('p', 'cways');
  ways.append(
    wayToPay('💎 ', '$KORL', ' 5% cheaper · 🔥 50% burned'),
    wayToPay('🔺 ', 'AVAX or any token', ' · to the treasury'),
  );
  box.append(ways);
  tlwdBox(box);
  showKorlFold(body);
}

export function showKorlFold(body: HTMLElement) {
  folded(body, 'korl', 'What is $KORL, and how do I get it?', aboutKorl);
}

function wayToPay(icon: string, coin: string, text: string) {
  const way = el('span', null, icon);
  way.append(el('b', null, coin), text);
  return way;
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
