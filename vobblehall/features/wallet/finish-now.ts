import { rushPrice } from '../../../records/building-time.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { showKorlFold } from '../../panel/about-korl.ts';
import { v3Btn } from '../../panel/kit.ts';
import { inKorl } from '../../panel/korl-price.ts';
import { el } from '../../shared/elements.ts';
import { offerRush } from '../building/sites/site-card.ts';
import { buttonRow } from '../land/card.ts';
import { korlPay } from './payments/korl-pay.ts';
import { tooLate } from './payments/paid-for.ts';

export function install() {
  CERR.built_already = 'This building is open already.';
  tooLate.set('built_already', 'Your building had opened by itself already.');
  offerRush.fill('wallet', (box, { x, y }) => {
    const finishNow = (pressed: HTMLButtonElement) =>
      korlPay('rush', { x, y }, pressed, '⚡ Finished! Your building is open.', 'Finish building now');
    const textFor = (left: number) => `⚡ Finish now · ${inKorl(rushPrice(left / 60))}`;
    const button = v3Btn(buttonRow(box), textFor(0), finishNow, 'ghost');
    box.append(el('small', null, 'Half of the $KORL is burned, half goes to the treasury.'));
    showKorlFold(box);
    return (left) => {
      button.textContent = textFor(left);
    };
  });
}
