import { PIXELS } from '../../../../../records/creations/art.ts';
import type { NftArt, NftUse } from '../../../../../records/furnishing/nft-studio.ts';
import { myKey } from '../../../../map/plots/identity.ts';
import { readUnsaved, unsavedStore } from '../../../../map/sync/unsaved-work.ts';

const PAL0 = [
  '#ffffff',
  '#1d1d24',
  '#e84142',
  '#ff9f43',
  '#f5c542',
  '#2fbf71',
  '#16b8c9',
  '#3b82f6',
  '#a259ff',
  '#ff7aa8',
  '#8b5a2b',
  '#d9a273',
  '#ffdfc4',
  '#8a8f98',
  '#c9ced6',
  '#0f3320',
];
/** The digit of the background colour. */
export const GROUND = '0';
const BLANK = GROUND.repeat(PIXELS * PIXELS);

/** An unsaved work. Keeps both the drawing and the image, so that the player can switch between them. */
interface Draft {
  mode: NftArt['kind'];
  pal: string[];
  px: string;
  img: string | null;
  thumb: string | null;
  name: string;
  about: string;
  use: NftUse;
  supply: number;
}

function newDraft(): Draft {
  const picture = { pal: [...PAL0], px: BLANK, img: null, thumb: null };
  return { mode: 'pixel', ...picture, name: '', about: '', use: 'art', supply: 1 };
}

let draft: Draft | undefined;
let owner = '';
let shelf: ReturnType<typeof unsavedStore> | undefined;

const keyOf = (player: string) => `korl-nft-draft ${player}`;

/** Returns the player's draft. Restores an earlier one from the device. */
export function nftDraft(player = myKey()) {
  if (draft && owner === player) return draft;
  owner = player;
  const [left] = readUnsaved<Partial<Draft>>(keyOf(owner));
  shelf = unsavedStore(keyOf(owner), left);
  draft = { ...newDraft(), ...left };
  return draft;
}

/** Changes the draft, and stores it on the device. Leaves out the image, which the player has as a file. */
export function changeDraft(change: Partial<Draft>, player = myKey()) {
  const { img: _, thumb: __, ...stored } = Object.assign(nftDraft(player), change);
  shelf?.store(stored);
}

export function endDraft() {
  draft = undefined;
  shelf?.clear();
}

export function isBlank({ px }: Draft) {
  return px === BLANK;
}

/** The drawing in the format of the server. */
export function drawingOf({ pal, px }: Pick<Draft, 'pal' | 'px'>) {
  return `${pal.join(',')};${px}`;
}
