import { verified } from '../../../../core/player.ts';
import { choiceOf, v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { askToJoin } from '../../../land/join.ts';
import { nftDraw } from '../pictures.ts';
import { showDetails } from './details.ts';
import { changeDraft, drawingOf, isBlank, nftDraft } from './draft.ts';
import { drawNft } from './drawing.ts';
import { chooseImage } from './upload.ts';

const MODES = [
  ['pixel', '🎨 Draw pixel art'],
  ['image', '🖼️ Upload an image'],
] as const;
const WHERE =
  'NFTs of the Studio hang in the homes of the city. What you make in the Builder Centre hangs at Korl Lakes.';
const OWN_WORK =
  'Only upload your own work. No photos of real people, nothing adult, hateful or stolen. Reported NFTs are hidden.';

export function nftCreate(body: HTMLElement) {
  if (!verified()) return askToJoin(body, 'Sign in to create NFTs.');
  const draft = nftDraft();
  const modes = choiceOf('What to make', MODES, draft.mode, (mode) => {
    changeDraft({ mode });
    refreshScreen('nft');
  });
  body.append(modes);
  showPicture(body);
  body.append(el('small', null, WHERE));
  showDetails(body);
}

/** Shows the picture so far. A tap on it continues the drawing, or chooses another image. */
function showPicture(body: HTMLElement) {
  const draft = nftDraft();
  const isImage = draft.mode === 'image';
  const hasBegun = isImage ? draft.img !== null : !isBlank(draft);
  const begin = () => (isImage ? chooseImage(again) : drawNft(again));
  const stage = el('button', 'nftstage');
  stage.type = 'button';
  stage.onclick = begin;
  if (hasBegun) {
    const canvas = el('canvas', isImage ? null : 'sharp');
    canvas.width = canvas.height = 320;
    nftDraw(canvas, { kind: draft.mode, data: isImage ? (draft.img ?? '') : drawingOf(draft) });
    stage.ariaLabel = isImage ? 'Choose another image' : 'Go on drawing';
    stage.append(canvas);
  } else {
    const size = isImage ? 'PNG, JPEG, WEBP or GIF, up to 8 MB' : '32 × 32 pixels, 16 colours of your own';
    const call = isImage ? 'Choose an image' : 'Start drawing';
    stage.append(el('i', null, isImage ? '⬆' : '🖌️'), el('b', null, call), el('small', null, size));
  }
  body.append(stage);
  if (hasBegun) v3Btn(body, isImage ? '⬆ Choose another image' : '🖌️ Go on drawing', begin, 'ghost');
  if (isImage) body.append(el('small', null, OWN_WORK));
}

function again() {
  refreshScreen('nft');
}
