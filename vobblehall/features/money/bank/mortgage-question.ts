import { whenCalled } from '../../../core/parts.ts';
import { mortgageAsk } from '../../building/building-offer.ts';

const build = whenCalled(() => import('./build-home.ts'), 'build');

export function install() {
  mortgageAsk.after('bank', build);
}
