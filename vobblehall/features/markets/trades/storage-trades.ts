import { CERR } from '../../../map/sync/action-errors.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { openPart, storageParts, withChosen } from '../storage/parts.ts';

export function install() {
  withChosen.after(
    'trades',
    whenOpened(() => import('./item-offer.ts')),
  );
  storageParts.trade = whenOpened(() => import('./item-trades-screen.ts'));
  entryActions.itemtrades = () => {
    openPart('trade');
    return true;
  };
  Object.assign(CERR, {
    trade_gone: 'This trade is no longer open.',
    neighbour_items: 'Neighbours swap plots, but no furniture. Ask another player.',
    trade_full_them: "The other player's storage is full.",
  });
}
