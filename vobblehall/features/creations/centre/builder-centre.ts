import { MAX_ABOUT_LENGTH } from '../../../../records/creations/creation.ts';
import { part, whenCalled } from '../../../core/parts.ts';
import { onWho, playerKnown, verified } from '../../../core/player.ts';
import { CERR, refusalsOf } from '../../../map/sync/action-errors.ts';
import { cityReady } from '../../../map/sync/loading.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { ls, lss } from '../../../shared/device.ts';
import { LMK } from '../../land/landmarks/registry.ts';
import { bidsOnChain } from '../../markets/bids/on-chain.ts';
import { marketParts } from '../../markets/marketplace/market-parts.ts';
import { barButtons } from '../../worlds/travel/world-bar.ts';
import { CR, CRW, openCentre, showNewest, showWorkAlone } from '../state.ts';

const ownBids = part(() => import('../market/own-bids.ts'));

export function install() {
  Object.assign(CERR, REFUSALS);
  const enough = 'You saved a lot today. Try again tomorrow.';
  refusalsOf.empire_cr_ = {
    too_many: 'You have too many drafts. Delete or put some onchain first.',
    slow_down: enough,
    limit: enough,
  };
  const show = whenOpened(() => import('./screen.ts'));
  V3P.builder = (body) => show(body, 'builder');
  V3P.works = (body) => show(body, 'works');
  if (SETTINGS.creationMarket) {
    V3P.nftmarket = (body) => show(body, 'nftmarket');
    marketParts.push(part(() => import('./in-marketplace.ts')));
    bidsOnChain.push(async () => (await ownBids.load()).bidsForWorks());
    CG_IT.nftmarket = {
      icon: '🖼️',
      title: 'NFT Marketplace',
      subtitle: 'Buy and sell NFTs for $KORL',
      words: 'art creations houses',
      groups: { korl: 150 },
      picture: 'dd_diamond',
    };
  }
  openCentre.after('window', open);
  showNewest.after('makers', reopen);
  // The player may sign out while it is open, and guests can't save their works.
  onWho.after('Builder Centre', () => CRW.render?.());
  barButtons.after('Builder Centre', (row) =>
    v3Btn(row, '🏗️ Builder Centre', () => openCentre(CR.tab), 'ghost'),
  );
  showWorkAlone.after('market', showShared);
  playerKnown.after('shared work', followLink);
  CG_IT.builder = {
    icon: '🏗️',
    title: 'Builder Centre',
    subtitle: 'Make, own and sell creations',
    words:
      'maker art picture pixel drawing photo creations 3d render studio music meme card clothes neon sign',
    groups: { korl: 170 },
    picture: 'buildercentre',
  };
  LMK.set('buildercentre', {
    label: 'BUILDER CENTRE',
    col: 'rgba(124,58,237,.95)',
    tab: 'builder',
    title: '🏗️ Builder Centre',
    sub: 'Make it, put it onchain, sell it for $KORL',
    text: 'Design houses and paint art for free. Put them onchain as your own NFT and sell them for $KORL at your own price. Other players can buy them or make an offer.',
    btn: [{ icon: '🏗️', title: 'Open the Builder Centre', line: 'Make, own and sell', target: 'builder' }],
  });
}

const open = whenCalled(() => import('./window.ts'), 'bcOpen');
const reopen = whenCalled(() => import('./opening.ts'), 'reopen');
const showShared = whenCalled(() => import('./shared.ts'), 'showShared');

/** The storage key for the shared work whose link a guest has opened. */
const SHARED_KEY = 'korl-shared-work';

/** Opens the work of a shared link in the market. Guests see it again after a reload, and once they have signed in. */
async function followLink() {
  const before = verified() ? ls<string>(SHARED_KEY, '') : '';
  const id = new URLSearchParams(location.search).get('cr') ?? before;
  if (!/^\d{1,15}$/.test(id) || !(await cityReady())) return;
  lss(SHARED_KEY, verified() ? null : id);
  if (verified()) {
    const address = new URL(location.href);
    address.searchParams.delete('cr');
    history.replaceState(history.state, '', address);
  }
  await showShared(Number(id));
}

const REFUSALS = {
  need_file: 'Pick a picture first.',
  cr_about: `Keep the description under ${MAX_ABOUT_LENGTH} letters.`,
  cr_about_check: 'No links, contract addresses or giveaway talk in the description, please.',
  cr_data: "This can't be saved like that. Change something and try again.",
  on_chain: 'This is onchain already and can no longer change.',
  not_owner: 'You do not own that onchain (check your linked wallet).',
  cr_minted: 'This is onchain already. Link that wallet in Holder perks, and it is yours here, too.',
  cr_room: 'You can still put some onchain this week without it.',
  cr_gone: 'That draft is not there any more.',
};
