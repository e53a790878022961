import { warRules } from '../../../../records/clans/wars.ts';
import { clearOnPlayerChange } from '../../../core/answer-cache.ts';
import { part } from '../../../core/parts.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { mapFlights } from '../../guide/map-hud.ts';
import { WAR } from './state.ts';

const map = part(() => import('./overlay.ts'));

function openMap() {
  return map.use(({ warsOpen }) => warsOpen());
}

/** Adds Clan Wars: a weekly fight for 16 districts, on a map of its own. */
export function install() {
  globalThis.__warsOpen = openMap;
  CG_IT.wars = {
    icon: '⚔️',
    title: 'Clan Wars',
    mark: 'NEW',
    subtitle: '16 districts, clan against clan',
    words: 'battle fight war guild team map attack',
    groups: { compete: 10 },
  };
  V3P.wars = whenOpened(() => import('./panel.ts'));
  Object.assign(CERR, {
    no_clan: 'Join a clan first.',
    clan_too_small: `Your clan needs ${warRules.need} members before it can fight in Clan Wars.`,
    no_attacks_left: 'No attacks left today. New ones at 00:00 UTC.',
    district_locked: 'Your clan can attack this middle district once it leads or held a district next to it.',
    bad_district: 'That district does not exist.',
  });
  clearOnPlayerChange('clan wars', WAR);
  mapFlights.wrap('clan wars', (inner) => () => {
    const flights = inner();
    if (ZEZO.world) return flights;
    const title = 'Clan Wars: fight for the 16 districts with your clan';
    return [
      ...flights,
      { place: 40, icon: '⚔️', label: 'Clan Wars', title, classes: 'cgwar', press: openMap },
    ];
  });
}
