import type { PlotTile } from '../../../../records/city.ts';
import { shiftRules } from '../../../../records/leisure/jobs.ts';
import { menuRules } from '../../../../records/leisure/menus.ts';
import { DAYS_TO_COUNT } from '../../../../records/players/invites.ts';
import { clearOnPlayerChange } from '../../../core/answer-cache.ts';
import { part, whenCalled } from '../../../core/parts.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { isFixed, itemOf } from '../../land/building-rules.ts';
import { addToCard } from '../../land/card.ts';
import { actionRow } from '../../land/card-actions.ts';
import { BOARD, offerAt } from './board.ts';

const onCard = part(() => import('./shop-card.ts'));
const stock = whenCalled(() => import('./menu.ts'), 'stock');

/** Adds jobs in players' shops, and menus for restaurants. */
export function install() {
  V3P.jobs = whenOpened(() => import('./jobs-screen.ts'));
  CG_IT.jobs = {
    icon: '💼',
    title: 'Jobs',
    subtitle: 'Work shifts or hire',
    words: 'work job wage shift hire menu restaurant guests',
    groups: { earn: 110 },
    picture: 'factory',
  };
  Object.assign(CERR, REFUSALS);
  clearOnPlayerChange('jobs', BOARD);
  addToCard('jobs and menus', (card, tile) => {
    if (ZEZO.world || !tile.item || tile.damaged_at || itemOf(tile.item).kind !== 'biz') return;
    onCard.show(({ addToShop }) => addToShop(card, tile), tileCard);
    if (v3Mine(tile)) addOwnActions(card, tile);
  });
}

/** Uses cached data only: buttons that appear later would move others under the player's finger. */
function addOwnActions(card: HTMLElement, tile: PlotTile) {
  const row = () => actionRow(card, 'building');
  // A shop that is for sale still pays the workers that it has hired.
  if (isFixed(tile) && !offerAt(tile)) return;
  v3Btn(row(), '💼 Hire workers', () => showScreen('jobs'), 'ghost');
  if (menuRules.servedAt.includes(tile.item ?? '') && !isFixed(tile))
    v3Btn(row(), '🍽️ Stock menu', (button) => stock(tile, button), 'ghost');
}

const REFUSALS = {
  shift_taken: 'Someone just worked a shift here. Try another job.',
  shift_limit: `${shiftRules.aDay} shifts a day is the max. Rest up!`,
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
  menu_full: `The menu holds max ${menuRules.most} items.`,
};
