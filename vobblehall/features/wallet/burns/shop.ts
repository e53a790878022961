import { BURN_RATE } from '../../../../records/wallet/burns.ts';
import { P, pricesCame } from '../../../core/page/prices.ts';
import { slot } from '../../../core/slot.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { v3Box, v3Head } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts, usd } from '../../../shared/format.ts';
import { burnForm } from './form.ts';
import { showBurns } from './latest-burns.ts';

/** The AVAX Shop: the way back, its name, the price, the form, the latest burns. Features put theirs between these. */
export const shopPanel = slot((body: HTMLElement) => {
  v3Head(body, '🔥 AVAX Shop', 'Trade in $KORL for city coins');
  showPrice(body);
  showForm(body);
  showBurns(body);
});

let showForm: (body: HTMLElement) => void;

export function install() {
  CERR.bad_mode = 'Pick coins or gems.';
  CG_IT.shop = {
    icon: '🔥',
    title: 'AVAX Shop',
    subtitle: 'Burn $KORL for coins or gems',
    groups: { korl: 70 },
  };
  V3P.shop = shopPanel;
  showForm = burnForm();
  pricesCame.after('AVAX Shop', () => refreshScreen('shop'));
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
}
