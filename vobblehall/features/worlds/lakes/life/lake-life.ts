import { forgetWithPlayer } from '../../../../core/last-answer.ts';
import { whenCalled } from '../../../../core/parts.ts';
import { verified } from '../../../../core/player.ts';
import { plotTap } from '../../../../map/controls/tap.ts';
import { ZEZO } from '../../../../map/state.ts';
import { CERR } from '../../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../../panel/screens.ts';
import { whenOpened } from '../../../../panel/when-opened.ts';
import { KORL_LAKES } from '../state.ts';
import { LKX, treasureNear, WKH } from './known.ts';

const claimTreasure = whenCalled(() => import('./treasure.ts'), 'claimTreasure');

/** Players sleep, dance and hunt for treasures at Korl Lakes. */
export function install() {
  Object.assign(CERR, REFUSALS);
  forgetWithPlayer('life at the lakes', LKX);
  forgetWithPlayer('treasure hunt', WKH);
  V3P.lakelife = whenOpened(() => import('./party-screen.ts'));
  CG_IT.lakelife = {
    icon: '🎉',
    title: 'House parties',
    subtitle: 'Dance at Korl Lakes',
    words: 'party dance lakes friends',
    groups: { food: 65 },
  };
  plotTap.wrap('treasures', (select) => (plot) => {
    const treasure = ZEZO.world === KORL_LAKES && verified() && treasureNear(plot);
    if (treasure) void claimTreasure(treasure);
    else select(plot);
  });
}

const REFUSALS = {
  no_house: 'There is no house yet.',
  own_visit: 'That is your own house.',
  own_like: 'Others have to like your house.',
  liked_today: 'You have liked this house today. Come back tomorrow.',
  no_beds: 'Nobody can sleep there right now.',
  night_changed: 'The price of a night has just changed. Have another look.',
  sleeps_already: 'You have a bed for today already.',
  house_full: 'All beds are taken today. Try another house.',
  new_host: 'Guests come once you have played on seven days.',
  party_today: 'One party a day. The next one is tomorrow.',
  party_over: 'This party is over. Somebody celebrates again soon.',
  at_party: 'You are dancing already.',
  treasure_gone: 'New treasures have appeared. This one is gone.',
  treasure_far: 'You are still on your way there. Try again in a moment.',
  treasure_found: 'You have found this one already.',
};
