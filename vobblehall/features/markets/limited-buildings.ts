import { pictureArrived } from '../../map/pictures/sprites.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { tileCard } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { v3Btn } from '../../panel/kit.ts';
import { kv } from '../../panel/label-row.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { refreshScreen, showScreen, V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';
import { $ } from '../../shared/elements.ts';
import { actionRow } from '../land/card-actions.ts';
import { paidFor } from '../wallet/payments/paid-for.ts';
import { marketChanged } from './market-rows.ts';

export function install() {
  CERR.place_first = 'Place it on a plot first.';
  CERR.title_kept = 'Only your dearest title is shown, and you have one as dear.';
  CG_IT.korl = {
    icon: '💎',
    title: '$KORL market',
    subtitle: 'Limited buildings for $KORL',
    groups: { build: 120 },
    picture: 'lt_pyramid',
  };
  V3P.korl = whenOpened(() => import('./limited-screen.ts'));
  pictureArrived.after('limited buildings', () => refreshScreen('korl'));
  paidFor.after('limited buildings', marketChanged);
  tileCard.after('limited buildings', showTitle);
}

function showTitle() {
  const card = $('ctile');
  const tile = ZEZO.sel && tileAt(ZEZO.sel.x, ZEZO.sel.y);
  if (!card || !tile?.item?.startsWith('lt_')) return;
  const title = ZEZO.titles?.get(tile.handle.toLowerCase());
  if (title) kv(card, 'Title', `👑 ${title}`, 'gold');
  v3Btn(actionRow(card, 'trade'), '💎 $KORL market', () => showScreen('korl'), 'ghost');
}
