import type { HouseDesign } from '../../../../../records/houses/house-design.ts';
import { pieceOf } from '../../../../../records/houses/pieces.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { colourItem, itemAt, removeItem, turnItem } from '../editing/items.ts';
import { change, type Editor } from '../editor.ts';
import { colourOrOwn } from './colours.ts';

const TINTS = [
  ...['#2f6fe0', '#e84142', '#2fae5b', '#f5c542', '#8a5cf0', '#ff7ab6', '#1f2430', '#f3efe6', '#8a5a35'],
  '#39b5b0',
];

const OWN_WORKS: Record<string, string> = { art: 'Your art', obj: 'Your 3D object' };

export function selectedPanel(editor: Editor, update: () => void) {
  const { d, lvl, sel, moving } = editor;
  const item = sel && itemAt(d, lvl, sel);
  if (!sel || !item) return [];
  const [, , code, , , colour] = item;
  const act = (edit: HouseDesign) => {
    change(editor, edit);
    update();
  };
  const row = el('div', 'crow');
  const move = () => {
    editor.moving = !moving;
    update();
  };
  v3Btn(row, moving ? '✋ Tap a free spot…' : '✋ Move', move, 'ghost').ariaPressed = String(moving);
  v3Btn(row, '↻ Turn', () => act(turnItem(editor.d, lvl, sel)), 'ghost');
  v3Btn(row, '🗑 Remove', () => act(removeItem(editor.d, lvl, sel)), 'ghost');
  const piece = pieceOf(code);
  const parts: HTMLElement[] = [el('b', null, `Selected: ${piece?.name ?? OWN_WORKS[code] ?? code}`), row];
  if (code === 'g_car' || (piece?.kind === 'furn' && code !== 'stairs'))
    parts.push(colourOrOwn('Colour', TINTS, colour, (tint) => act(colourItem(editor.d, lvl, sel, tint))));
  return parts;
}
