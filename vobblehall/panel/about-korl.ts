import { slot } from '../core/slot.ts';
import { cgGo } from '../map/showing.ts';
import { ZEZO } from '../map/state.ts';
import { el } from '../shared/elements.ts';
import { isPlayMoney } from '../shared/real.ts';
import { folded } from './folded.ts';
import { v3Btn } from './kit.ts';
import { hasEntry } from './menu/menu.ts';
import { showScreen, V3P } from './screens.ts';

/** Explains $KORL wherever something costs some: what it is, how to get it, and what coins buy instead. */
export const showKorlFold = slot((body: HTMLElement) => {
  folded(body, 'korl', 'What is $KORL, and how do I get it?', aboutKorl);
});

function aboutKorl(part: HTMLElement) {
  const needless =
    "It is the token behind the city, kept in a wallet of your own. You don't need it to play:";
  const text = `${needless} land, shops and homes cost coins, and coins are free every day.`;
  const row = el('div', 'crow');
  if (!ZEZO.me?.wallet) v3Btn(row, 'Link my wallet', () => showScreen('holder'), 'ghost');
  if (V3P.trade) v3Btn(row, 'Buy $KORL', () => showScreen('trade'), 'ghost');
  if (hasEntry('korlpage')) v3Btn(row, 'About $KORL', () => cgGo('korlpage'), 'ghost');
  part.append(el('p', null, text), el('p', null, howToGetKorl()), row);
}

function howToGetKorl() {
  return isPlayMoney()
    ? 'In this city, $KORL is play money: you get some for free when you first pay with it.'
    : 'Whoever has AVAX or another token can pay with that right away.';
}
