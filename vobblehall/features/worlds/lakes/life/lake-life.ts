import { stayRules } from '../../../../../records/worlds/lakes/life.ts';
import { clearOnPlayerChange } from '../../../../core/answer-cache.ts';
import { whenCalled } from '../../../../core/parts.ts';
import { verified } from '../../../../core/player.ts';
import { plotTap } from '../../../../map/controls/tap.ts';
import { tileCard } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { CERR } from '../../../../map/sync/action-errors.ts';
import { plotAt, toTile } from '../../../../map/view/camera.ts';
import { CG_IT } from '../../../../panel/menu/menu-entries.ts';
import { markRemoved } from '../../../../panel/press-guard.ts';
import { V3P } from '../../../../panel/screens.ts';
import { whenOpened } from '../../../../panel/when-opened.ts';
import { KORL_LAKES } from '../state.ts';
import { LKX, TREASURES_FROM_ZOOM, treasureNear, WKH } from './life-data.ts';

const claimTreasure = whenCalled(() => import('./treasure.ts'), 'claimTreasure');

/** Adds stays, parties and a treasure hunt to Korl Lakes. */
export function install() {
  Object.assign(CERR, REFUSALS);
  clearOnPlayerChange('life at the lakes', LKX);
  clearOnPlayerChange('treasure hunt', WKH);
  V3P.lakelife = whenOpened(() => import('./party-screen.ts'));
  CG_IT.lakelife = {
    icon: '🎉',
    title: 'House parties',
    subtitle: 'Dance at Korl Lakes',
    words: 'party dance lakes friends',
    groups: { food: 120 },
    picture: 'd_gazebo',
  };
  // Visible treasures are above everything else.
  plotAt.wrap('treasures', (inner) => (px, py) => {
    const isVisible = ZEZO.world === KORL_LAKES && ZEZO.zoom >= TREASURES_FROM_ZOOM;
    const ground = isVisible && toTile(px, py);
    return ground && treasureNear(ground) ? ground : inner(px, py);
  });
  plotTap.wrap('treasures', (select) => (plot) => {
    const treasure = ZEZO.world === KORL_LAKES && verified() && treasureNear(plot);
    if (!treasure) return select(plot);
    markRemoved();
    ZEZO.sel = null;
    tileCard();
    void claimTreasure(treasure);
  });
}

const REFUSALS = {
  house_empty: 'There is nothing built on this lot yet.',
  own_house: 'That is your own house.',
  own_like: 'Others have to like your house.',
  liked_today: 'You already liked this house today. Come back tomorrow.',
  not_for_rent: 'This house is not for rent right now.',
  night_changed: 'The price of a night has just changed. Have another look.',
  already_staying: 'You are already staying in a Lakes house. One stay at a time.',
  fully_booked: `This house already had ${stayRules.guestsADay} guests today. Try another house.`,
  new_host: 'Guests come once you have played on seven days.',
  party_today: 'You already threw a party today. Throw the next one tomorrow.',
  no_party: 'This party is over.',
  party_joined: 'You are already at this party.',
  treasure_gone: 'New treasures have appeared. This one is gone.',
  treasure_far: 'You are still on your way there. Try again in a moment.',
  already_found: 'You already found this one.',
};
