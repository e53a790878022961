import { MAX_SAVED, MIN_SAVED } from '../../../../records/money/savings.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { pts } from '../../../shared/format.ts';
import { earnPlaces } from './places.ts';

export function install() {
  Object.assign(CERR, {
    min_1000: `Save at least ${pts(MIN_SAVED)} coins.`,
    savings_max: `You can save up to ${pts(MAX_SAVED)} coins.`,
    no_savings: 'There is nothing in your savings.',
    no_interest_yet: 'Interest is paid per full day. Come back tomorrow.',
  });
  earnPlaces.savings = whenOpened(() => import('./savings-box.ts'));
}
