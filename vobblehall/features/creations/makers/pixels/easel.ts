import '../../../../../page/look/creations/painting.css';
import { PIXELS } from '../../../../../records/creations/art.ts';
import type { MakerWindow } from '../../kit/window.ts';
import { colourRow } from '../painting/colour-row.ts';
import { followKeys, followPointer } from '../painting/hand.ts';
import { followShortcuts } from '../painting/shortcuts.ts';
import { type Tool, toolRow, toolSwitch, toolTile } from '../painting/tool-row.ts';
import { newBoard } from './board.ts';
import { type Brush, newPicture } from './picture.ts';

const TOOLS: Tool[] = [
  { value: 'brush', icon: '🖌️', name: 'Brush', key: 'B' },
  { value: 'fill', icon: '🪣', name: 'Fill', key: 'F' },
  { value: 'erase', icon: '🧽', name: 'Eraser', key: 'E' },
];

interface Paints {
  /** The colours for the brush: their digit, their name, and their CSS colour. */
  colours: readonly (readonly [digit: string, name: string, look: string])[];
  /** The colour of each digit. Call `draw` after a change. */
  palette: readonly string[];
  /** The digit of the background. */
  ground: string;
}

/** Adds a pixel picture to a maker's window. Returns the tools and colours, for the maker to place. */
export function easel(maker: MakerWindow, begun: string, { colours: choices, palette, ground }: Paints) {
  maker.ov.classList.add('painting');
  const board = newBoard(palette);
  const brush: Brush = { tool: 'brush', digit: '2', ground, isMirrored: false };
  const picture = newPicture(begun, brush, (px) => {
    board.draw(px);
    maker.changed();
  });

  const replace = (px: string) => {
    maker.detachDraft();
    picture.replace(px);
  };
  const choose = (change: Partial<Brush>) => {
    Object.assign(brush, change);
    tools.mark(brush.tool);
    colours.mark(brush.digit);
  };
  const chooseTool = (tool: string) => choose({ tool });
  const tools = toolRow(TOOLS, chooseTool);
  tools.row.append(
    toolSwitch('🪞', 'Mirror', (isMirrored) => choose({ isMirrored })),
    toolTile('🗑️', 'Clear', () => replace(ground.repeat(PIXELS * PIXELS)), 'Start over'),
  );
  const colours = colourRow(choices, (digit) => {
    choose({ digit, ...(brush.tool === 'erase' && { tool: 'brush' }) });
  });
  choose({});

  maker.wrap.append(board.canvas);
  followPointer(board.canvas, picture);
  followKeys(board.canvas, picture, PIXELS);
  followShortcuts(maker.ov, { tools: TOOLS, choose: chooseTool, ...picture });
  board.draw(begun);
  return { picture, replace, brush, tools: tools.row, colours, draw: () => board.draw(picture.read()) };
}
