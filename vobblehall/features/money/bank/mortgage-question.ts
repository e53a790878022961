import { whenCalled } from '../../../core/parts.ts';
import { mortgageAsk } from '../../building/building-offer.ts';

const build = whenCalled(() => import('./ways-to-pay.ts'), 'build');

/** Homes from the catalogue can be paid at once, or by the bank. */
export function install() {
  mortgageAsk.after('bank', build);
}
