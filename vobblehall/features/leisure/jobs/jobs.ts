import { DAYS_TO_COUNT } from '../../../../records/players/invites.ts';
import { part } from '../../../core/parts.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { itemOf } from '../../land/building-rules.ts';
import { addToCard } from '../../land/card.ts';

const onCard = part(() => import('./shop-card.ts'));

/** Players work in each other's shops, and guests eat what their owners put on the menu. */
export function install() {
  V3P.jobs = whenOpened(() => import('./jobs-screen.ts'));
  CG_IT.jobs = {
    icon: '💼',
    title: 'Jobs',
    subtitle: 'Work shifts or hire',
    words: 'wage work shift hire menu restaurant guests',
    groups: { earn: 35, money: 85 },
    picture: 'factory',
  };
  Object.assign(CERR, REFUSALS);
  addToCard('jobs and menus', (card, tile) => {
    if (ZEZO.world || !tile.item || tile.damaged_at || itemOf(tile.item).kind !== 'biz') return;
    onCard.show(({ addToShop }) => addToShop(card, tile), tileCard);
  });
}

const REFUSALS = {
  shift_taken: 'Someone just worked a shift here. Try another job.',
  shift_limit: '3 shifts a day is the max. Rest up!',
  shift_rest: 'Take a break: one shift per hour.',
  owner_broke: "The owner can't pay the wage right now.",
  own_shift: 'You are the boss here. Work for somebody else.',
  job_gone: 'Nobody is needed there any more.',
  brings_no_rent: `Players hire those who have played on ${DAYS_TO_COUNT} days and don’t share a home with them. Neighbours hire everybody.`,
  wage_changed: 'The owner has changed the wage. Look again.',
  wage_low: 'Nobody works for that little.',
  wage_high: 'That is more than a shift brings you.',
  no_shop_here: 'Only businesses hire people.',
  not_restaurant: 'Only food businesses have a menu.',
  menu_full: 'The menu holds max 200 items.',
};
