import { isPixelArt, PIXELS, PXPAL } from '../../../../../records/creations/art.ts';
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { toast } from '../../../../core/message.ts';
import { el } from '../../../../shared/elements.ts';
import { crSaveBtn, savingHint } from '../../kit/controls.ts';
import { saveDraft } from '../../kit/saving.ts';
import { crModal } from '../../kit/window.ts';
import { stepButtons } from '../painting/steps.ts';
import { aiBox } from './artist-box.ts';
import { pictureOf } from './board.ts';
import { EMPTY, NOTHING } from './cells.ts';
import { easel } from './easel.ts';

const NAMES = [
  'White',
  'Black',
  'Red',
  'Orange',
  'Yellow',
  'Green',
  'Teal',
  'Blue',
  'Purple',
  'Pink',
  'Brown',
  'Grey',
  'Light red',
  'Light green',
  'Light blue',
];
const COLOURS = NAMES.map((name, index) => [index.toString(16), name, PXPAL[index] ?? ''] as const);

export function bcPaint(draft: CreationRecord | null) {
  const maker = crModal(`🎨 ${draft ? `Edit "${draft.name}"` : 'Paint art'}`);
  const begun = isPixelArt(draft?.data.px) ? draft.data.px : EMPTY;
  maker.ov.classList.add('painting');
  const { picture, replace, tools, colours } = easel(maker, begun, {
    brush: { icon: '🖌️', name: 'Brush', key: 'B' },
    digit: '2',
    colours: COLOURS,
    palette: PXPAL,
    ground: NOTHING,
  });
  const foldArtist = aiBox(maker.side, PIXELS, replace);
  maker.side.append(el('small', null, 'Colours'), colours.row, tools);
  const saveArt = (button: HTMLButtonElement) => {
    const px = picture.read();
    if (px === EMPTY) return toast('Draw something first.');
    const naming = { ask: 'Name of your art:', proposed: zezoT('Untitled') };
    return saveDraft(maker, { kind: 'art', data: { px }, picture: pictureOf(px), ...naming }, button);
  };
  const hint = savingHint('Saving is free.', 'Put it onchain from My creations.');
  const save = crSaveBtn(maker.side, null, saveArt, hint);
  stepButtons(save, picture);

  maker.wrap.onpointerdown = foldArtist;
  maker.guard({ maker: 'pixels', draft, read: picture.read, show: picture.show });
  if (picture.read() !== EMPTY) foldArtist();
}

export { bcPaint as open };
