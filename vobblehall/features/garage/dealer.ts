import { ROOM } from '../../../records/garage.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';

export function install() {
  CERR.garage_full = `Your garage is full: max ${ROOM.car} cars, ${ROOM.boat} boats, ${ROOM.water} jet skis or kayaks and ${ROOM.jet} jets.`;
  CERR.korl_vehicle = "Vehicles bought with $KORL can't be sold for coins.";
  CG_IT.cars = {
    icon: '🚗',
    title: 'My cars',
    subtitle: 'Buy, drive and show off cars',
    words: 'car drive vehicle',
    groups: { travel: 90 },
    picture: 'car_sports_px',
  };
  V3P.cars = whenOpened(() => import('./dealer-screen.ts'));
}
