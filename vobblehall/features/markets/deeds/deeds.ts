import { zezoT } from '../../../core/language/language.ts';
import { part } from '../../../core/parts.ts';
import { onWho } from '../../../core/player.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { drawLabel } from '../../../map/labels/labels.ts';
import { pictureArrived } from '../../../map/pictures/sprites.ts';
import { TH } from '../../../map/plots/grid.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { cityLoaded } from '../../../map/sync/loading.ts';
import { GP } from '../../../map/view/projection.ts';
import { isVisible, type View } from '../../../map/view/view.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { paidFor } from '../../wallet/payments/paid-for.ts';
import { bidsOnChain } from '../bids/on-chain.ts';
import { marketParts } from '../marketplace/market-parts.ts';
import { DEED, dLoad, forgetWallet, selectedDeed } from './deed-state.ts';
import { lotsOf } from './lots.ts';

const box = part(() => import('./deed-box.ts'));
const ownBids = part(() => import('./own-bids.ts'));

/** Adds limited buildings that belong to the holder of their token. */
export function install() {
  CERR.deed_onchain =
    'This building has an onchain deed: it can only change owner through its deed (tap it and use Sell deed).';
  CERR.no_offer_here =
    'This account has offered nothing there. Change to the one you made the offer with, and try again.';
  CG_IT.deeds = {
    icon: '📜',
    title: 'Deeds',
    subtitle: 'Limited buildings, onchain',
    words: 'diamond district nft spire villa buy avax',
    groups: { build: 100 },
    picture: 'dd_oceanvilla',
  };
  paidFor.after('deeds', ({ thing }) => thing.startsWith('deed ') && void dLoad(true).then(tileCard));
  onWho.after('deeds', forgetWallet);
  // Reloads the deeds if another wallet was linked, here or on another device.
  cityLoaded.after('deeds', () => {
    if (DEED.d && DEED.d.me !== (ZEZO.me?.wallet ?? '')) forgetWallet();
  });
  V3P.deeds = whenOpened(() => import('./deeds-screen.ts'));
  tileCard.after('deeds', showDeed);
  marketParts.push(part(() => import('./in-marketplace.ts')));
  bidsOnChain.push(async () => (await ownBids.load()).bidsForDeeds());
  UPRIGHT.dOver.after('deeds', dOver);
  pictureArrived.after('deeds', () => refreshScreen('deeds'));
}

function showDeed() {
  if (!ZEZO.sel || ZEZO.world > 2) return;
  if (!DEED.d) {
    void dLoad().then((deeds) => {
      if (deeds && ZEZO.sel) tileCard();
    });
  } else if (selectedDeed()) box.show(({ dCardExtra }) => dCardExtra(), tileCard);
}

/** Draws signs on deeds for sale, and the district's name once a deed is sold there. */
function dOver(surface: CanvasRenderingContext2D, view: View) {
  // Not awaited, as a later frame shows the new answer.
  void dLoad();
  const visible = lotsOf(({ world }) => world === Number(ZEZO.world === 1));
  if (ZEZO.nolab || !visible.some(({ minted }) => minted)) return;
  if (view.zoom >= 0.55)
    for (const { x, y, list } of visible) {
      const [left, top] = GP(x, y);
      if (!list || !isVisible(view, left, top)) continue;
      const sign = {
        text: zezoT('FOR SALE'),
        font: '800 9px "DM Sans", sans-serif',
        ink: '#fff',
        box: '#e84142',
        plot: { x, y },
      };
      drawLabel(surface, sign, left, top + TH, 1.5 * Math.sin(2 * view.seconds + x));
    }
  if (ZEZO.world || view.zoom < 0.3) return;
  const middle = (side: 'x' | 'y') => visible.reduce((sum, lot) => sum + lot[side], 0) / visible.length;
  const font = '800 13px Unbounded, "Arial Black", sans-serif';
  const text = zezoT('💎 DIAMOND DISTRICT · ONCHAIN DEEDS');
  const open = () => showScreen('deeds');
  drawLabel(surface, { text, font, ink: '#9be8ff', open }, ...GP(middle('x'), middle('y') + 5.2));
}
