/*
 * Fills the gallery tab with an explanation, a sort order, a search field and the cards of the
 * works. The chosen order and words live in NFTS, shared through the studio's state, so they
 * survive a rebuild of the screen. A new order rebuilds the whole screen, while a search only
 * replaces the cards, which keeps the focus in the field.
 */
import { GALLERY_LIMIT, type NftCard } from '../../../../records/furnishing/nft-studio.ts';
import { korlSale } from '../../../../records/wallet/payments.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { debounce } from '../../../shared/debounce.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { asWritten, nftImg } from './pictures.ts';
import { galleryNow, NFTS, openNft, openTab, updateGallery } from './state.ts';

const ABOUT = `Every NFT here was drawn or uploaded by a player and minted for $KORL (half of the mint fee is burned). Buy them from other players for $KORL: ${korlSale.seller}% goes to the seller, ${korlSale.treasury}% KORLAN fee, ${korlSale.burned}% is burned. Hang them on the wall in your home.`;
const SORTS = [
  ['new', 'Newest'],
  ['hot', 'Most traded'],
] as const;

export function showGallery(body: HTMLElement) {
  const sort = choiceOf('Order', SORTS, NFTS.sort, (chosen) => {
    void updateGallery({ sort: chosen });
    refreshScreen('nft');
  });
  const found = el('div', 'nftfound');
  // `show` is declared further down, so it is wrapped in a function. Passing it directly would
  // read the constant before it is initialised and throw.
  const search = searchField(() => show());
  // Only needed if the gallery can't show all works.
  search.hidden = !NFTS.words;
  const show = () => {
    // Each call fills a container of its own. An answer that arrives late for an earlier call then
    // lands in a detached element and not among the current cards.
    const cards = el('div');
    found.replaceChildren(cards);
    const fillAll = (works: NftCard[]) => {
      // The field is only ever revealed here, never hidden again, so a search with few results
      // doesn't take away the field it was typed in.
      if (works.length >= GALLERY_LIMIT) search.hidden = false;
      fill(cards, works);
    };
    galleryNow().show(cards, fillAll, 'Opening the gallery…');
  };
  body.append(el('p', null, ABOUT), sort, search, found);
  show();
}

/** Updates the results through `show`, as the panel isn't rebuilt while the player types in it. */
function searchField(show: () => void) {
  const label = el('label', 'cfield');
  const search = el('input');
  const hint = '🔍 Search name or creator';
  Object.assign(search, { type: 'search', placeholder: hint, ariaLabel: hint, autocomplete: 'off' });
  search.value = NFTS.words;
  debounce(search, async () => {
    const words = search.value.trim();
    await updateGallery({ words });
    // Another search may have changed NFTS.words during the wait. If "cat" has replaced "ca" by
    // then, the answer for "ca" draws nothing.
    if (words === NFTS.words) show();
  });
  label.append(search);
  return label;
}

function fill(body: HTMLElement, cards: NftCard[]) {
  // An empty result means something different with and without words: a search that found nothing,
  // or a gallery that has no works yet.
  if (!cards.length && NFTS.words)
    return void body.append(el('p', 'cnone', 'Nothing is called so. Try another word.'));
  if (!cards.length) {
    body.append(el('p', 'cnone', 'No NFTs minted yet. Be the first: tap Create.'));
    v3Btn(body, 'Create', () => openTab('create'));
    return;
  }
  const grid = el('div', 'nftcards');
  grid.append(...cards.map(cardOf));
  body.append(grid);
  if (cards.length >= GALLERY_LIMIT)
    body.append(el('p', 'cnote', 'There are more works than these. Search for a name to find them.'));
}

function cardOf({ id, name, creator, supply, thumb, floor, last }: NftCard) {
  const card = el('button', 'citem');
  card.type = 'button';
  card.onclick = () => openNft(id);
  const price = el('em', floor === null ? null : 'floor', priceOf(floor, last));
  card.append(nftImg(thumb), asWritten('b', name), el('small', null, `by ${creator} · ${supply} ed.`), price);
  return card;
}

/**
 * A floor of null means that no edition is for sale. The last sale is shown instead, so null and
 * 1,500 give "Last" with that price.
 */
function priceOf(floor: number | null, last: number | null) {
  if (floor !== null) return `Floor ${pts(floor)} $KORL`;
  return last === null ? 'Not for sale' : `Last ${pts(last)} $KORL`;
}
