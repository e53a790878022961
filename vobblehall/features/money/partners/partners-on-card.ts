import type { PlotTile } from '../../../../records/city.ts';
import { type Shareholder, takesPartners } from '../../../../records/money/partners.ts';
import { rpc } from '../../../core/backend.ts';
import { slot } from '../../../core/slot.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { isFixed, itemOf, paysRent } from '../../land/building-rules.ts';
import { addToCard } from '../../land/card.ts';
import { plotAnswer } from '../../land/plot-answers.ts';
import { v7Invite } from './invite.ts';

/** Fills the row of a partner on a business's card. */
export const shareRow = slot(
  (row: HTMLElement, { partner, pct, earned }: Shareholder, _business: PlotTile) => {
    row.append(el('b', null, partner), el('small', null, `${pct}% · earned ${coins(earned)}`));
  },
);

export function install() {
  addToCard('partners', (card, tile) => {
    if (ZEZO.world || !tile.item || !takesPartners(itemOf(tile.item))) return;
    const partners = plotAnswer('partners', tile, (plot) => rpc('empire_partners_at', plot)) ?? [];
    if (partners.length) card.append(el('h4', 'cqh', '🤝 Shareholders'));
    for (const partner of partners) {
      const row = el('div', 'coffer');
      card.append(row);
      shareRow(row, partner, tile);
    }
    if (canInvite(tile)) v3Btn(card, '🤝 Take a partner', (button) => v7Invite(tile, button), 'ghost');
  });
}

/** Whether the player can invite a partner to this building now. */
export function canInvite(tile: PlotTile) {
  return paysRent(tile) && !tile.damaged_at && !isFixed(tile);
}
