import { backBtn, backButton, headOf } from '../../../panel/kit.ts';
import { partsBar } from '../../../panel/parts-bar.ts';
import { showGallery } from './gallery.ts';
import { nftMine } from './own-items.ts';
import { leaveNft, NFTS, openTab } from './state.ts';
import { nftView } from './work.ts';
import { nftCreate } from './writing/create.ts';

export { install } from './state.ts';

const PARTS = [
  ['gallery', '🖼️', 'Gallery'],
  ['create', '🎨', 'Create'],
  ['mine', '📦', 'My NFTs'],
] as const;
const TABS = { gallery: showGallery, create: nftCreate, mine: nftMine };

export function screen(body: HTMLElement) {
  const { tab, view } = NFTS;
  const [, , before] = PARTS.find(([key]) => key === tab) ?? PARTS[0];
  if (view === null) backBtn(body);
  else backButton(body, before, leaveNft);
  headOf(body, '🖼️ KORL NFT Studio', 'Create, mint and trade NFTs for $KORL');
  partsBar(body, 'NFT Studio', PARTS, tab, openTab);
  if (view === null) TABS[tab](body);
  else nftView(body, view);
}
