import '../../../../../page/look/creations/painting.css';
import { isPixelArt, PIXELS, PXPAL } from '../../../../../records/creations/art.ts';
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { crSaveBtn } from '../../kit/controls.ts';
import { crSave } from '../../kit/saving.ts';
import { crModal } from '../../kit/window.ts';
import { colourRow } from '../painting/colour-row.ts';
import { followKeys, followPointer } from '../painting/hand.ts';
import { followShortcuts } from '../painting/shortcuts.ts';
import { stepButtons } from '../painting/steps.ts';
import { type Tool, toolRow, toolSwitch, toolTile } from '../painting/tool-row.ts';
import { aiBox } from './artist-box.ts';
import { newBoard, pictureOf } from './board.ts';
import { EMPTY } from './cells.ts';
import { type Brush, newPicture } from './picture.ts';

const TOOLS: Tool[] = [
  { value: 'brush', icon: '🖌️', name: 'Brush', key: 'B' },
  { value: 'fill', icon: '🪣', name: 'Fill', key: 'F' },
  { value: 'erase', icon: '🧽', name: 'Eraser', key: 'E' },
];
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

/** Lets a player paint pixel art, or go on with a draft. */
export function bcPaint(draft: CreationRecord | null) {
  const maker = crModal(`🎨 ${draft ? `Edit "${draft.name}"` : 'Paint art'}`);
  maker.ov.classList.add('painting');
  const begun = isPixelArt(draft?.data.px) ? draft.data.px : EMPTY;
  const board = newBoard();
  const brush: Brush = { tool: 'brush', digit: '2', isMirrored: false };
  const picture = newPicture(begun, brush, (px) => {
    board.draw(px);
    maker.changed();
  });

  const choose = (change: Partial<Brush>) => {
    Object.assign(brush, change);
    tools.mark(brush.tool);
    colours.mark(brush.digit);
  };
  const chooseTool = (tool: string) => choose({ tool });
  const tools = toolRow(TOOLS, chooseTool);
  tools.row.append(
    toolSwitch('🪞', 'Mirror', (isMirrored) => choose({ isMirrored })),
    toolTile('🗑️', 'Clear', () => picture.replace(EMPTY), 'Start over'),
  );
  const colours = colourRow(COLOURS, (digit) => {
    choose({ digit, ...(brush.tool === 'erase' && { tool: 'brush' }) });
  });
  choose({});

  const foldArtist = aiBox(maker.side, PIXELS, picture.replace);
  maker.side.append(tools.row, colours.row);
  const save = crSaveBtn(maker.side, null, (button) => {
    const px = picture.read();
    const naming = { ask: 'Name of your art:', proposed: 'Untitled' };
    return crSave(maker, { kind: 'art', data: { px }, picture: pictureOf(px), ...naming }, button);
  });
  stepButtons(save, picture);

  maker.wrap.append(board.canvas);
  maker.wrap.onpointerdown = foldArtist;
  followPointer(board.canvas, picture);
  followKeys(board.canvas, picture, PIXELS);
  followShortcuts(maker.ov, { tools: TOOLS, choose: chooseTool, ...picture });
  board.draw(begun);
  maker.guard({ maker: 'pixels', draft, read: picture.read, show: picture.show });
  if (picture.read() !== EMPTY) foldArtist();
}

export { bcPaint as open };
