import { MAX_RENTALS } from '../../../../records/markets/beach-rentals.ts';
import { pictureArrived } from '../../../map/pictures/sprites.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { paidFor } from '../../wallet/payments/paid-for.ts';
import { HUT } from './hut.ts';
import { addSign } from './sign.ts';

export function install() {
  CERR.max_rentals = `You can rent ${MAX_RENTALS} at a time.`;
  CERR.rented_out = 'Somebody is out on the water with it. Wait until it is back.';
  CG_IT.water = {
    icon: '🏄',
    title: 'Beach rentals',
    subtitle: 'Jet skis and kayaks',
    words: 'jet ski kayak boat sea beach rent',
    groups: { food: 90 },
    picture: 'boat_jetski_nz',
  };
  V3P.water = whenOpened(() => import('./rentals-screen.ts'));
  addSign();
  paidFor.after('beach rentals', () => void HUT.read());
  pictureArrived.after('beach rentals', () => refreshScreen('water'));
}
