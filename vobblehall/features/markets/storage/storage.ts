import { MAX_STORED } from '../../../../records/markets/storage.ts';
import { ITEM_TRADE } from '../../../../records/markets/trades.ts';
import { verified } from '../../../core/player.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { v3Head } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { showParts, storageParts } from './parts.ts';

function storagePanel(body: HTMLElement) {
  v3Head(body, '📦 Storage & trades', ABOUT);
  if (!verified()) return showSignInPrompt(body);
  showParts(body);
}

const ABOUT = 'Everything you own that is not in a room. Trade it, or get something rare.';

export function install() {
  CG_IT.storage = {
    icon: '📦',
    title: 'Storage & trades',
    mark: 'NEW',
    subtitle: 'Your items, trades with players and the Vault Shop',
    words: 'vault furniture rare limited swap gift items home',
    groups: { korl: 40, me: 40 },
    picture: 'parcelhub',
  };
  V3P.storage = storagePanel;
  Object.assign(storageParts, {
    store: whenOpened(() => import('./my-storage.ts')),
    vault: whenOpened(() => import('./vault-shop.ts')),
  });
  Object.assign(CERR, {
    trade_self: 'You cannot trade with yourself.',
    no_player: 'That player does not exist. Check the name.',
    trade_empty: 'Pick at least one of your own items to give.',
    trade_many: `Too many items or open offers. The limit is ${ITEM_TRADE.items} items per side and ${ITEM_TRADE.openOffers} open offers.`,
    not_free:
      'One of the items is standing in a room or is in an auction. Only items in storage can be traded.',
    trade_gone: 'This offer is no longer open.',
    too_many: `Storage is full (${MAX_STORED} items).`,
    in_use: 'That item is in one of your homes. Take it out first.',
  });
}
