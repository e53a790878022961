import '../../../../../page/look/creations/painting.css';
import { PIXELS } from '../../../../../records/creations/art.ts';
import { colourRow } from '../painting/colour-row.ts';
import { followKeys, followPointer } from '../painting/hand.ts';
import { followShortcuts } from '../painting/shortcuts.ts';
import { type Tool, toolRow, toolSwitch, toolTile } from '../painting/tool-row.ts';
import { newBoard } from './board.ts';
import { type Brush, newPicture } from './picture.ts';

const TOOLS: Tool[] = [
  { value: 'fill', icon: '🪣', name: 'Fill', key: 'F' },
  { value: 'erase', icon: '🧽', name: 'Eraser', key: 'E' },
];

/** Where the picture is painted, such as the window of a maker. */
interface EaselHost {
  /** Contains the picture and its tools. Keyboard shortcuts work in it. */
  ov: HTMLElement;
  /** The container of the picture. */
  wrap: HTMLElement;
  changed(): void;
  /** Called before the whole picture is replaced. */
  detachDraft?(): void;
}

interface EaselOptions {
  /** The name and icon of the tool that paints single pixels. */
  brush: Pick<Tool, 'icon' | 'name' | 'key'>;
  /** The digit of the first colour. */
  digit: string;
  /** The colours for the brush: their digit, their name, and their CSS colour. */
  colours: readonly (readonly [digit: string, name: string, look: string])[];
  /** The colour of each digit. Call `draw` after a change. */
  palette: readonly string[];
  /** The digit of the background. */
  ground: string;
  /** Asks before the picture is cleared. */
  mayClear?(): Promise<boolean>;
}

/** Adds a pixel picture to a place. Returns the tools and colours, for the caller to place. */
export function easel(maker: EaselHost, begun: string, paints: EaselOptions) {
  const { colours: choices, palette, ground, digit, mayClear } = paints;
  const choosable = [{ value: 'brush', ...paints.brush }, ...TOOLS];
  const board = newBoard(palette);
  const brush: Brush = { tool: 'brush', digit, ground, isMirrored: false };
  const picture = newPicture(begun, brush, (px) => {
    board.draw(px);
    maker.changed();
  });

  const replace = (px: string) => {
    maker.detachDraft?.();
    picture.replace(px);
  };
  async function clear() {
    if (!mayClear || (await mayClear())) replace(ground.repeat(PIXELS * PIXELS));
  }
  const choose = (change: Partial<Brush>) => {
    Object.assign(brush, change);
    tools.mark(brush.tool);
    colours.mark(brush.digit);
  };
  const chooseTool = (tool: string) => choose({ tool });
  const tools = toolRow(choosable, chooseTool);
  tools.row.append(
    toolSwitch('🪞', 'Mirror', (isMirrored) => choose({ isMirrored })),
    toolTile('🗑️', 'Clear', clear, 'Start over'),
  );
  const colours = colourRow(choices, (digit) => {
    choose({ digit, ...(brush.tool === 'erase' && { tool: 'brush' }) });
  });
  choose({});

  maker.wrap.append(board.canvas);
  followPointer(board.canvas, picture);
  followKeys(board.canvas, picture, PIXELS);
  followShortcuts(maker.ov, { tools: choosable, choose: chooseTool, ...picture });
  board.draw(begun);
  return { picture, replace, brush, tools: tools.row, colours, draw: () => board.draw(picture.read()) };
}
