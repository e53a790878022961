import type { MeRecord } from '../../../../records/city.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { priceIn } from './bidding.ts';
import { countdown } from './time-left.ts';

/** Reminds the player on Home of a bid to pay or to answer. */
export function showWaiting(part: HTMLElement, { to_pay, bid }: MeRecord) {
  if (to_pay) {
    const { won, what, price, until } = to_pay;
    const box = v3Box(part, won ? `🎉 You won: ${what}` : `🤝 Accepted: your bid for ${what}`, 'warm');
    const line = el('p', null, `Pay ${priceIn('korl', price)} within `);
    line.append(countdown(until), ', or it stays with its owner.');
    box.append(line);
    v3Btn(box, 'Pay now', () => showScreen(won ? 'auction' : 'offers'), 'ghost');
  }
  if (!bid) return;
  const button = el('button', 'cghot');
  button.type = 'button';
  const text = el('span');
  text.append(
    el('b', null, `${bid.from} bids ${priceIn(bid.currency, bid.price)}`),
    el('small', null, `for your ${bid.what}`),
  );
  button.append(el('span', 'qi', '📨'), text);
  button.onclick = () => showScreen('offers');
  part.append(button);
}
