import { MOST_KORL } from '../../../../records/wallet/payments.ts';
import { showKorlFold } from '../../../panel/about-korl.ts';
import { v3Box } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { tlwdBox } from '../../wallet/wallet-discount.ts';

export function showPayment(body: HTMLElement) {
  const box = v3Box(body, 'How you pay');
  const ways = el('p', 'cways');
  ways.append(
    wayToPay('💎 ', '$KORL', ' 5% cheaper · 🔥 50% burned'),
    wayToPay('🔺 ', 'AVAX or any token', ' · to the treasury'),
  );
  box.append(ways, el('small', null, `No item ever costs more than ${pts(MOST_KORL)} $KORL.`));
  tlwdBox(box);
  showKorlFold(body);
}

function wayToPay(icon: string, coin: string, text: string) {
  const way = el('span', null, icon);
  way.append(el('b', null, coin), text);
  return way;
}
