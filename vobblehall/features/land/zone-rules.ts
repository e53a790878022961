import { isKept } from '../../../records/kept-land.ts';
import { isRoad, type Zone, zoneXY } from '../../../records/plots.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { $, el } from '../../shared/elements.ts';
import { cityCard } from './world-cards.ts';

/** Tells on the plot card what is different in a district, and why the city refuses something there. */
export function install() {
  Object.assign(CERR, REFUSALS);
  cityCard.after('zones and upgrades', () => {
    const { sel } = ZEZO;
    const rule = sel && isForPlayers(sel) && ZINFO[zoneXY(sel.x, sel.y)];
    if (rule) $('ctile')?.append(el('small', 'v4zone', `📍 ${rule}`));
  });
}

function isForPlayers({ x, y }: Plot) {
  return !isRoad(x, y) && (!isKept(x, y) || tileAt(x, y) !== null);
}

const ZINFO: Partial<Record<Zone, string>> = {
  harbor: 'The Harbor: +15% rent for businesses, +25% for hotels. Build a Marina here.',
  hills: 'Divo Hills: homes give 50% more comfort.',
  industrial:
    'Industrial zone: the only place for factories and other industry. Land is 30% cheaper, industry pays +20% and pollutes half as much.',
  south: 'South Side: land 10% cheaper.',
  suburbs: 'The Suburbs: land 15% cheaper. Build your own 3D house here (also in Divo Hills).',
  downtown: 'Downtown: +25% rent for everyone.',
};

const REFUSALS = {
  max_upgrade: 'This business is fully upgraded.',
  damaged: 'Repair it first.',
  not_driveway: 'Park on one of your driveways.',
  bets_closed:
    'Betting is closed for this week. The game ends with the Friday close; new bets open on Monday.',
  already_bet: 'You already placed your bet this week.',
  bad_side: 'Pick Bulls or Bears.',
  not_done: 'Finish the mission first.',
  claimed: 'Already claimed.',
  bad_mission: 'That mission is not active today.',
  bad_look: 'Something is wrong with that look.',
};
