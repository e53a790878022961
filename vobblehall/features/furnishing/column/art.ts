/** The tab with the owner's editions from the NFT Studio: paintings for the walls, and objects for the floor. */
import type { OwnedNft } from '../../../../records/furnishing/nft-studio.ts';
import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { showFailure, v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { oneOfEach } from '../nft-studio/one-of-each.ts';
import { nftImg } from '../nft-studio/pictures.ts';
import { hang, type RoomState } from '../room.ts';
import { holdItem } from './held-item.ts';
import type { Column } from './parts.ts';

export function showArt(side: HTMLElement, column: Column) {
  const { room, window, changed } = column;
  if (!room.nfts) return void read(side, column);
  const free = worksToShow(room);
  if (!room.nfts.length) {
    side.append(el('p', 'cnone', 'You own no NFTs yet. Visit the KORL NFT Studio downtown.'));
    v3Btn(side, '🖼️ Open the NFT Studio', async () => {
      if (await window.leave()) showScreen('nft');
    });
    return;
  }
  const paintings = free.filter(({ use }) => use === 'art');
  tiles(side, paintings, (nft) => {
    if (!hang(room, shownAs(nft))) return toast('The walls are full.');
    window.showWalls();
    changed();
  });
  const hint = 'Tap a painting on the wall to take it down. Turn the camera to see the other walls.';
  if (paintings.length || room.art.length) side.append(el('p', null, hint));
  side.append(el('h4', null, 'Your objects'));
  const objects = free.filter(({ use }) => use === 'furniture' || use === 'decor');
  const none = 'Make furniture or decor in the NFT Studio, or buy it from other players.';
  if (!objects.length && !room.objs.length) side.append(el('p', null, none));
  tiles(side, objects, (nft) => {
    holdItem(room, { object: shownAs(nft) });
    changed();
  });
  if (room.objs.length) side.append(el('p', null, 'Tap an object on the floor to put it away.'));
  if (free.some(({ use }) => use === 'garden'))
    side.append(el('p', null, 'Your garden decor goes into your garden in the Village.'));
}

async function read(side: HTMLElement, { room, changed }: Column) {
  const line = el('p', 'cnone', 'Looking for your art…');
  side.append(line);
  try {
    room.nfts = (await rpc('empire_nft_mine')).owned.filter(({ hidden }) => !hidden);
    if (line.isConnected) changed();
  } catch {
    if (!line.isConnected) return;
    const place = el('div');
    line.replaceWith(place);
    showFailure(place, 'Your art could not be loaded. Nothing is lost.', changed);
  }
}

function shownAs({ id: nft, art, thumb, name, serial }: OwnedNft) {
  return { nft, art, thumb, name, serial };
}

/** Returns one edition of each work, out of those that aren't shown anywhere. */
export function worksToShow(room: RoomState) {
  return oneOfEach(room.nfts?.filter((nft) => isFree(room, nft)) ?? []);
}

function isFree({ art, objs, x, y }: RoomState, { id, used, garden }: OwnedNft) {
  const isElsewhere = garden !== null || (used && (used.x !== x || used.y !== y));
  return !isElsewhere && ![...art, ...objs].some(({ nft }) => nft === id);
}

function tiles(side: HTMLElement, nfts: OwnedNft[], press: (nft: OwnedNft) => void) {
  if (!nfts.length) return;
  const grid = el('div', 'cqs citems');
  for (const nft of nfts) {
    const tile = el('button', 'citem');
    tile.type = 'button';
    tile.append(nftImg(nft.thumb), el('b', null, `${nft.name} #${nft.serial}`));
    tile.onclick = () => press(nft);
    grid.append(tile);
  }
  side.append(grid);
}
