import { ORDINANCE_HOURS } from '../../../records/ordinances.ts';
import type { ZezoHall } from '../../../records/town.ts';
import { get } from '../../core/backend.ts';
import { pictureArrived } from '../../map/pictures/sprites.ts';
import { myKey } from '../../map/plots/identity.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { firstRow, townChanged } from '../../map/sync/town-news.ts';
import { TOWN, V3 } from '../../map/town.ts';
import { MOVES } from '../../panel/best-move.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { refreshScreen, V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';
import { goToStep } from '../guide/go-to-step.ts';

export function install() {
  Object.assign(V3, { events: [], likes: [], hall: null });
  TOWN.events = () => get('empire_events?select=*&order=at.desc&limit=30');
  TOWN.likes = () => get('empire_likes_week?select=*&order=likes.desc&limit=10');
  TOWN.hall = () => get<ZezoHall[]>('empire_zezo_info?select=*').then(firstRow);
  townChanged.after('Zezo Hall', () => refreshScreen('hall'));
  CERR.not_mayor = 'Only the Mayor can do that.';
  CERR.ordinance_wait = `The Mayor can sign one ordinance per ${ORDINANCE_HOURS} hours.`;
  CG_IT.hall = {
    icon: '🏛️',
    title: 'Zezo Hall',
    subtitle: 'Mayor, news, city of the week',
    words: 'newspaper',
    groups: { me: 130 },
    picture: 'cityhall',
  };
  V3P.hall = whenOpened(() => import('./hall-screen.ts'));
  pictureArrived.after('Zezo Hall', () => refreshScreen('hall'));
  MOVES.ordinance = {
    place: 40,
    find: () =>
      Boolean(V3.hall?.is_waiting) &&
      V3.hall?.mayor?.toLowerCase() === myKey() && {
        icon: '👑',
        title: 'You are the Mayor',
        text: 'On Monday no other player had a bigger empire. Sign an ordinance for the whole city. If you let the first day pass, the city clerk signs for you.',
        button: 'Choose an ordinance',
        act: () => goToStep('hall', 'ordinance'),
      },
  };
}
