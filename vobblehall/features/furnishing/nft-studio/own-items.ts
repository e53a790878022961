/*
 * Shows a signed-in player their drafts and the editions they own, with the actions that fit each
 * one. A draft can be minted for a fee or deleted, and an edition can be viewed, put up for sale
 * or taken off the market. The lists come from the shared holdings, while the changes go through
 * studioAct or korlPay. Selling needs a linked wallet, so without one the collection starts with a
 * hint about it.
 */
import type { NftDraft, NftHoldings, OwnedNft } from '../../../../records/furnishing/nft-studio.ts';
import { korlSale } from '../../../../records/wallet/payments.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { cgGo } from '../../../map/showing.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { inKorl } from '../../../panel/korl-price.ts';
import { longList } from '../../../panel/long-list.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { ask, askNumber } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { fairRange } from '../../money/fair-prices.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { asWritten, nftImg } from './pictures.ts';
import { holdings, openNft, openTab, studioAct } from './state.ts';

const HINT = '🏠 Hang your NFTs on the wall: tap your house on the map and choose Look inside.';

export function nftMine(body: HTMLElement) {
  if (!verified()) return showSignInPrompt(body, 'Sign in to see your NFTs.');
  holdings.show(body, (answer) => fill(body, answer));
}

function fill(body: HTMLElement, { drafts, owned, wallet }: NftHoldings) {
  if (drafts.length) {
    const box = v3Box(body, 'Drafts');
    for (const draft of drafts) showDraft(box, draft);
  }
  showCollection(v3Box(body, 'Your collection'), drafts, owned, wallet);
  body.append(el('p', null, HINT));
  // entryActions.homes is set when the entrances to homes are installed. Without it the menu entry
  // would have no action, so the button is left out.
  if (owned.length && entryActions.homes) v3Btn(body, '🛋️ Hang them in my home', () => cgGo('homes'), 'ghost');
}

function showCollection(
  box: HTMLElement,
  drafts: NftDraft[],
  owned: OwnedNft[],
  wallet: NftHoldings['wallet'],
) {
  if (!owned.length) {
    box.append(el('p', null, 'Nothing yet. Mint your own or buy one in the gallery.'));
    // Someone with drafts has already found the way to create, so only a player with nothing at
    // all gets this button.
    if (!drafts.length) v3Btn(box, '🎨 Create', () => openTab('create'));
    return;
  }
  if (!wallet) {
    box.append(el('p', null, '🔗 Link your wallet (Holder perks) to sell NFTs for $KORL.'));
    if (V3P.holder) v3Btn(box, 'Holder perks', () => showScreen('holder'), 'ghost');
  }
  // A Set keeps the order of first appearance, so works [7, 3, 7] become two groups: both editions
  // of 7, then the one of 3. Each group has its own list name, which keeps the long lists apart.
  for (const art of new Set(owned.map((nft) => nft.art))) {
    const editions = owned.filter((nft) => nft.art === art);
    longList(box, `own ${art}`, editions, 3, (nft) => showOwned(box, nft, wallet !== null));
  }
}

/** Adds a row for a work. With `art`, its picture opens the work; drafts have no page to open. */
function rowOf(box: HTMLElement, thumb: string, name: string, line: string, art?: number) {
  const row = el('div', 'nftown');
  // Only a work that can be opened becomes a button, so that a draft's picture can't be focused or
  // pressed.
  const work = el(art === undefined ? 'div' : 'button');
  if (art !== undefined) {
    Object.assign(work, { type: 'button', title: `View ${name}` });
    work.onclick = () => openNft(art);
  }
  work.append(nftImg(thumb), asWritten('b', name), el('small', null, line));
  row.append(work);
  box.append(row);
  return row;
}

function showDraft(box: HTMLElement, { id, name, supply, fee, thumb }: NftDraft) {
  const row = rowOf(box, thumb, name, `${supply} ed. · fee ${inKorl(fee)}`);
  v3Btn(row, '🔥 Mint', (button) => {
    const success = "🖼️ Minted! It's in the gallery.";
    return korlPay('nftmint', { code: String(id) }, button, success, `Mint "${name}" (${supply} ed.)`);
  });
  const drop = async (button: HTMLButtonElement) => {
    // Closing the question counts as keeping the draft.
    if (await ask({ title: 'Delete this draft?', yes: 'Delete', no: 'Keep it' }))
      await studioAct('empire_nft_drop', { p_id: id }, 'Deleted', button);
  };
  v3Btn(row, 'Delete', drop, 'ghost');
}

function showOwned(box: HTMLElement, nft: OwnedNft, canSell: boolean) {
  const { art, name, serial, thumb, listing, hidden } = nft;
  const row = rowOf(box, thumb, `${name} #${serial}`, stateOf(nft), art);
  // Unlisting doesn't depend on canSell, so an edition that is already listed can be taken off the
  // market without a linked wallet. A hidden one gets no Sell button.
  if (listing) {
    const p_listing = listing.id;
    const unlist = (button: HTMLButtonElement) =>
      studioAct('empire_nft_unlist', { p_listing }, 'Taken off the market', button);
    v3Btn(row, 'Unlist', unlist, 'ghost');
  } else if (canSell && !hidden) v3Btn(row, 'Sell', (button) => sell(nft, button), 'ghost');
  v3Btn(row, 'View', () => openNft(art), 'ghost');
}

function stateOf({ listing, hidden, used, garden }: OwnedNft) {
  // The first match wins. An edition that is for sale and also hangs in the home reads as for
  // sale, and a hidden one reads as hidden wherever it stands.
  if (listing) return `For sale: ${pts(listing.price)} $KORL`;
  if (hidden) return 'Hidden after reports';
  if (used) return 'In your home';
  return garden === null ? 'In your collection' : 'In your garden';
}

async function sell({ id }: OwnedNft, button: HTMLButtonElement) {
  // The range of fair prices is needed both for the text and for the number field, so without it
  // the player isn't asked for a price.
  const range = await rpc('empire_fair_prices', { p_kind: 'nft', p_id: id }).catch(refuse);
  if (!range) return;
  const price = await askNumber({
    title: 'Your price in $KORL',
    text: `${fairRange(range)} You get ${korlSale.seller}%; ${korlSale.treasury}% KORLAN fee, ${korlSale.burned}% burned.`,
    ...range,
    yes: 'Sell',
  });
  // Null means that the question was closed. Comparing with null keeps a price of 0 from being
  // taken for that.
  if (price === null) return;
  await studioAct(
    'empire_nft_list',
    { p_nft: id, p_price: price },
    `🏷️ Listed for ${pts(price)} $KORL`,
    button,
  );
}
