import { STOREYS } from '../../../../../records/houses/house-design.ts';
import { pieceOf, WALL_PRICE } from '../../../../../records/houses/pieces.ts';
import { type Editor, showRoof, type Tab, type Tool } from '../editor.ts';
import { isEmpty } from '../same-house.ts';

interface TabEntry {
  tab: Tab;
  tool: Tool;
  icon: string;
  name: string;
  /** Context for translators, if the name has several meanings. */
  meant?: string;
  hint: string;
  about?: string;
  /** Whether `about` is a tip, which comes below the pieces. */
  isTip?: boolean;
}

export const TABS: readonly TabEntry[] = [
  {
    ...{ tab: 'select', tool: 'select', icon: '👆', name: 'Select', hint: 'Tap an item: move, turn, colour' },
    about:
      'Tap a piece of furniture or a garden item to select it. Then move it, turn it, give it another colour or remove it.',
  },
  {
    ...{ tab: 'room', tool: 'room', icon: '⬜', name: 'Room', hint: 'Drag a box: walls and floor at once' },
    about:
      'Drag from one corner to the opposite corner. You get four walls and a floor in one go. Add doors and windows after.',
  },
  {
    ...{ tab: 'wall', tool: 'wall', icon: '🧱', name: 'Walls', hint: 'Drag along the grid lines' },
    about: `Drag from one corner to another to draw a wall. Every piece of wall costs ${WALL_PRICE} ¢.`,
  },
  { tab: 'open', tool: 'open', icon: '🚪', name: 'Doors & windows', hint: 'Tap a wall' },
  {
    ...{ tab: 'paint', tool: 'paint', icon: '🎨', name: 'Paint walls', hint: 'Tap or drag over walls' },
    about:
      'Pick a colour, then tap or drag over walls to paint them, inside and outside. Painting is free. ↺ gives a wall the colour of the whole house again.',
  },
  {
    ...{ tab: 'floor', tool: 'floor', icon: '🟫', name: 'Floors', hint: 'Drag over the floor' },
    meant: 'Floors to walk on',
  },
  {
    ...{ tab: 'stairs', tool: 'stairs', icon: '🪜', name: 'Stairs', hint: 'Tap a spot inside' },
    about: `Tap a spot inside your house to put stairs there. The floor above is built for you: switch to it and draw your rooms. Up to ${STOREYS.length} floors.`,
  },
  {
    ...{ tab: 'roof', tool: 'none', icon: '🏠', name: 'Roof', hint: 'Style and colour' },
    about:
      'Choose a roof. It shows on the map when players look at your house from a distance. Roofs are free.',
  },
  {
    ...{ tab: 'garden', tool: 'item', icon: '🌳', name: 'Garden', hint: 'Tap a plot' },
    isTip: true,
    about: 'Tip: lay a stone floor next to the house as a driveway, then park your car on it.',
  },
  {
    ...{ tab: 'furn', tool: 'item', icon: '🛋️', name: 'Furniture', hint: 'Tap a plot inside' },
    isTip: true,
    about: 'Tip: tap a piece you placed to select it. Then move it, turn it or give it another colour.',
  },
  { tab: 'erasew', tool: 'erasew', icon: '✂️', name: 'Remove wall', hint: 'Tap a wall' },
  { tab: 'erase', tool: 'erase', icon: '🧽', name: 'Remove item', hint: 'Tap an item or floor' },
];

export function chooseTab(editor: Editor, { tab, tool }: TabEntry) {
  Object.assign(editor, { tab, tool, moving: false });
  showRoof(editor, tab === 'roof');
  if (tab !== 'select') editor.sel = null;
  const isKept = pieceOf(editor.ipick)?.kind === tab;
  if (!isKept && (tab === 'furn' || tab === 'garden')) editor.ipick = DEFAULT_PIECES[tab];
}

const DEFAULT_PIECES = { furn: 'sofa', garden: 'tree' };

/** Returns the next tool for a player's first house, and whether the current one has been used. */
export function stepsOf({ d, base, tab }: Editor): { next?: Tab | undefined; isDone: boolean } {
  if (!isEmpty(base)) return { isDone: false };
  const { w = [], o = [], g = [] } = d;
  const has = (kind: string) => g.some(([, , code]) => code !== 'stairs' && pieceOf(code)?.kind === kind);
  const steps = new Map<Tab, boolean>([
    ['room', w.length > 0],
    ['open', o.length > 0],
    ['furn', has('furn')],
    ['garden', has('garden')],
  ]);
  const [next] = [...steps].find(([, isDone]) => !isDone) ?? [];
  return { next, isDone: steps.get(tab) ?? false };
}
