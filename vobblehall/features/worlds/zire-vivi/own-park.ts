import { PARK_START } from '../../../../records/worlds/zire-vivi/ground.ts';
import { rpc } from '../../../core/backend.ts';
import { whenCalled } from '../../../core/parts.ts';
import { onWho } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR, refusalsOf } from '../../../map/sync/action-errors.ts';
import { zezoFocus } from '../../../map/view/camera.ts';
import { COINS } from '../../../panel/best-move.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { el } from '../../../shared/elements.ts';
import { mapFlights } from '../../guide/map-hud.ts';
import { moreOnProfile } from '../../players/profile/more.ts';
import { moreActivity } from '../../players/social/more.ts';
import { playerButtons } from '../../players/social/player-buttons.ts';
import { switchPark } from './loading.ts';
import { bestParks, pkOpen } from './parks.ts';
import { REFUSALS } from './refusals.ts';
import { PARK, ZIRE_VIVI } from './state.ts';
import { inTheTill } from './till.ts';

const openPark = whenCalled(() => import('./visiting.ts'), 'openPark');
const addParkLink = whenCalled(() => import('./office/park-of.ts'), 'addParkLink');

/** Adds theme parks: every player has one, and can visit the others. */
export function install() {
  globalThis.__pk = {
    open: (owner) => pkOpen(owner),
    focus: (u, v) => zezoFocus(PARK_START + u, PARK_START + v),
  };
  Object.assign(CERR, REFUSALS);
  refusalsOf.empire_park_ = { not_yet: 'Not yet: reach every target of this goal first.' };
  V3P.park = whenOpened(() => import('./office/park-panel.ts'));
  pkOpen.fill('Zire Vivi', openPark);
  bestParks.fill('Zire Vivi', () => rpc('empire_park_top'));
  CG_IT.park = {
    icon: '🎢',
    title: 'My theme park',
    mark: 'NEW',
    subtitle: 'Build rides and a rollercoaster, visit other parks',
    words: 'theme park rides rollercoaster',
    groups: { travel: 60 },
    picture: 'pictures/card-park.webp',
  };
  COINS.park = inTheTill;
  entryActions.park = () => {
    if (ZEZO.world === ZIRE_VIVI && !PARK.owner) return false;
    pkOpen();
    return true;
  };
  const parkOnProfile = whenOpened(() => import('./office/park-of.ts'));
  moreOnProfile.after('theme park', (body, handle) => {
    const place = el('div');
    body.append(place);
    parkOnProfile(place, handle);
  });
  const parkActivity = whenOpened(() => import('./office/on-activity.ts'));
  moreActivity.after('theme park', (body, position) => {
    const place = el('div', 'cadded');
    body.append(place);
    parkActivity(place, position);
  });
  playerButtons.after('theme park', addParkLink);
  onWho.after('theme park', () => switchPark(''));
  mapFlights.wrap('theme park', (inner) => () => {
    const title = 'Your own theme park';
    const own = { place: 30, icon: '🎢', label: 'My park', title, press: () => void pkOpen() };
    return ZEZO.world === ZIRE_VIVI ? inner() : [...inner(), own];
  });
}
