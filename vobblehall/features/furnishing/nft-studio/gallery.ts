import type { NftCard } from '../../../../records/furnishing/nft-studio.ts';
import { folded } from '../../../panel/folded.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { asWritten, nftImg } from './pictures.ts';
import { galleries, NFTS, openNft, openTab } from './state.ts';

const ABOUT =
  'Every NFT here was drawn or uploaded by a player and minted for $KORL (half of the mint fee is burned). Buy them from other players for $KORL: 95% goes to the seller, 3% KORLAN fee, 2% is burned. Hang them on the wall in your home.';
const SORTS = [
  ['new', 'Newest'],
  ['hot', 'Most traded'],
] as const;

export function showGallery(body: HTMLElement) {
  const sort = choiceOf('Order', SORTS, NFTS.sort, (chosen) => {
    NFTS.sort = chosen;
    refreshScreen('nft');
  });
  body.append(sort);
  galleries[NFTS.sort].show(body, (cards) => fill(body, cards), 'Opening the gallery…');
  folded(body, 'nft', 'How the Studio works', (part) => part.append(el('p', null, ABOUT)));
}

function fill(body: HTMLElement, cards: NftCard[]) {
  if (!cards.length) {
    body.append(el('p', 'cnone', 'No NFTs minted yet. Be the first: tap Create.'));
    v3Btn(body, 'Create', () => openTab('create'));
    return;
  }
  const grid = el('div', 'nftcards');
  grid.append(...cards.map(cardOf));
  body.append(grid);
}

function cardOf({ id, name, creator, supply, thumb, floor, last }: NftCard) {
  const card = el('button', 'citem');
  card.type = 'button';
  card.onclick = () => openNft(id);
  const price = el('em', floor === null ? null : 'floor', priceOf(floor, last));
  card.append(nftImg(thumb), asWritten('b', name), el('small', null, `by ${creator} · ${supply} ed.`), price);
  return card;
}

function priceOf(floor: number | null, last: number | null) {
  if (floor !== null) return `Floor ${pts(floor)} $KORL`;
  return last === null ? 'Not for sale' : `Last ${pts(last)} $KORL`;
}
