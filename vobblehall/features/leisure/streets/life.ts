import { UPRIGHT } from '../../../map/frame/layers.ts';
import { ZEZO } from '../../../map/state.ts';
import * as beside from './beside-owners.ts';
import * as coins from './golden-coins.ts';
import * as winners from './prettiest.ts';
import * as queues from './queues.ts';
import * as streetData from './street-data.ts';

export { findCoin } from './golden-coins.ts';

export function install() {
  streetData.install();
  UPRIGHT.v6Over.after('everyday life', () => {
    if (ZEZO.ready) streetData.readStreets();
  });
  beside.install();
  queues.install();
  coins.install();
  winners.install();
}
