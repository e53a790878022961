import { studioRules } from '../../../../../records/furnishing/nft-studio.ts';
import { verified } from '../../../../core/player.ts';
import { choiceOf, v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { showSignInPrompt } from '../../../land/join.ts';
import { nftDraw } from '../pictures.ts';
import { showDetails } from './details.ts';
import { changeDraft, nftDraft } from './draft.ts';
import { drawingBoard } from './drawing.ts';
import { previews } from './previews.ts';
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
  if (!verified()) return showSignInPrompt(body, 'Sign in to create NFTs.');
  const { mode } = nftDraft();
  const modes = choiceOf('What to make', MODES, mode, (chosen) => {
    changeDraft({ mode: chosen });
    refreshScreen('nft');
  });
  body.append(modes, mode === 'image' ? imageBoard() : drawingBoard());
  showDetails(body);
  body.append(el('small', null, WHERE));
}

function imageBoard() {
  const { img } = nftDraft();
  const board = el('div', 'nftboard');
  const stage = el('div', 'nftstage');
  const small = previews(`Up to ${studioRules.side} px`);
  if (img) {
    const work = { kind: 'image' as const, data: img };
    const canvas = el('canvas');
    canvas.width = canvas.height = 640;
    nftDraw(canvas, work);
    small.show(work);
    stage.append(canvas);
  } else stage.append(el('p', null, '⬆ Choose an image below'));
  board.append(stage, small.row);
  const text = img ? '⬆ Choose another image' : '⬆ Choose an image';
  v3Btn(board, text, () => chooseImage(() => refreshScreen('nft')), img ? 'ghost' : '');
  board.append(el('small', null, OWN_WORK));
  return board;
}
