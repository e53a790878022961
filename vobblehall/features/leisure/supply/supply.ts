import { GUESTS_PAY_MORE, menuRules } from '../../../../records/leisure/menus.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { isFixed } from '../../land/building-rules.ts';
import { addToCard } from '../../land/card.ts';
import { actionRow } from '../../land/card-actions.ts';

/** Adds supply deals: restaurants order food from players every day. */
export function install() {
  V3P.supply = whenOpened(() => import('./supply-screen.ts'));
  CG_IT.supply = {
    icon: '📦',
    title: 'Supply deals',
    subtitle: 'Restaurants buy your food',
    words: 'sell fish vegetables deliver order restaurant supplier',
    groups: { money: 70 },
    picture: 'car_delivery_px',
  };
  Object.assign(CERR, {
    supply_gone: 'That restaurant buys nothing more for now.',
    supply_full: 'Someone was faster. They need fewer today.',
    supply_broke: 'The restaurant has too few coins for so many. Try fewer.',
    supply_price: `Guests pay ${GUESTS_PAY_MORE}% above the Market Hall. Offer no more than they do.`,
    own_supply: 'That is your own restaurant. Use "Stock menu" instead.',
    bad_daily: `Order 1 to ${menuRules.most} a day.`,
  });
  addToCard('supply deals', (card, tile) => {
    if (ZEZO.world || !menuRules.servedAt.includes(tile.item ?? '')) return;
    if (!v3Mine(tile) || tile.damaged_at || isFixed(tile)) return;
    v3Btn(actionRow(card, 'building'), '📦 Buy from suppliers', () => showScreen('supply'), 'ghost');
  });
}
