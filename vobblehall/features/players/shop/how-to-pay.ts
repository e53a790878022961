import { percent } from '../../../../records/text.ts';
import { citySale, KORL_DISCOUNT, MAX_KORL } from '../../../../records/wallet/payments.ts';
import { showKorlFold } from '../../../panel/about-korl.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { tlwdBox } from '../../wallet/wallet-discount.ts';

/** Shows the ways to pay, and the discounts. */
export function showPaymentOptions(body: HTMLElement) {
  const options = el('p', 'cways');
  options.append(
    paymentOption('💎 ', '$KORL', ` ${percent(KORL_DISCOUNT)} cheaper · 🔥 ${citySale.burned}% burned`),
    paymentOption('🔺 ', 'AVAX or any token', ' · to the treasury'),
  );
  body.append(options);
  tlwdBox(body);
}

/** Explains $KORL to new players. */
export function aboutPrices(body: HTMLElement) {
  body.append(el('small', null, `No item ever costs more than ${pts(MAX_KORL)} $KORL.`));
  showKorlFold(body);
}

function paymentOption(icon: string, coin: string, text: string) {
  const option = el('span', null, icon);
  option.append(el('b', null, coin), text);
  return option;
}
