/*
 * Registers the NFT Studio with the rest of the game: its menu entry, its screen, a garden section
 * on the player's village home card, its market and its error texts. The screen, the garden
 * section and the market are given as dynamic imports, so installing the studio doesn't itself
 * import their code.
 */
import { studioRules } from '../../../../records/furnishing/nft-studio.ts';
import { part } from '../../../core/parts.ts';
import { CERR, refusalsOf } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { marketParts } from '../../markets/marketplace/market-parts.ts';
import { ownHomeCard } from '../../worlds/village/state.ts';

/** Adds the NFT Studio, where players draw pictures and sell them in numbered editions. */
export function install() {
  CG_IT.nft = {
    icon: '🖼️',
    title: 'NFT Studio',
    subtitle: 'Create, mint and trade NFTs',
    words: 'nft art picture pixel draw mint gallery wall edition',
    groups: { korl: 140 },
    picture: 'nftstudio',
  };
  V3P.nft = whenOpened(() => import('./studio-screen.ts'));
  ownHomeCard.after(
    'NFT Studio',
    whenOpened(() => import('./garden-decor.ts')),
  );
  marketParts.push(part(() => import('./in-marketplace.ts')));
  // The key is the common start of action names such as empire_nft_list, which keeps this wording
  // apart from the general texts below.
  refusalsOf.empire_nft_ = { slow_down: 'You made a lot of NFTs today. Try again tomorrow.' };
  // The limits in these texts come from studioRules, so the messages follow when a limit changes.
  Object.assign(CERR, {
    too_many_drafts: `You have ${studioRules.drafts} drafts. Mint or delete one first.`,
    bad_art: 'The artwork could not be saved. Try a smaller image.',
    bad_about: `Keep the description under ${studioRules.about} letters.`,
    not_for_gardens: 'That one doesn’t stand in gardens.',
    bad_supply: `Choose 1 to ${studioRules.editions} editions.`,
    many_reports: 'You have reported a lot today. Try again tomorrow.',
  });
}
