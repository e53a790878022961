import { BURN_RATE } from '../../../../records/wallet/burns.ts';
import { P, pricesChanged } from '../../../core/page/prices.ts';
import { v3Box, v3Head } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts, usd } from '../../../shared/format.ts';
import { showPlayMoney } from '../play-money.ts';
import { burnForm } from './form.ts';
import { showBurns } from './latest-burns.ts';

export function screen(body: HTMLElement) {
  v3Head(body, '🔥 AVAX Shop', 'Trade in $KORL for city coins');
  showPrice(body);
  showForm(body);
  showBurns(body);
}

let showForm: (body: HTMLElement) => void;

export function install() {
  showForm = burnForm();
  pricesChanged.after('AVAX Shop', () => refreshScreen('shop'));
}

function showPrice(body: HTMLElement) {
  const price = Number(P.get('KORL')?.price);
  const million = price ? `${pts(Math.floor(price * 1e6 * BURN_RATE))} coins` : '–';
  const box = v3Box(body);
  box.append(
    el(
      'p',
      null,
      'Your $KORL is burned forever: it goes to the dead address and leaves the supply for good. Every coin you buy here makes $KORL scarcer for all holders.',
    ),
  );
  kv(box, '$KORL price', usd(price));
  kv(box, 'Rate', `$1 = ${pts(BURN_RATE)} coins`);
  kv(box, '1M $KORL', million);
  showPlayMoney(box);
}
