import { expect, test, vi } from 'vitest';
import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import type { Corner } from './editing/edit.ts';
import { type Editor, newEditor, undo } from './editor.ts';
import { hoverOn } from './hover.ts';
import type { BuilderMode } from './mode.ts';
import { beginStroke, cancelStroke, endStroke, followStroke } from './strokes.ts';

const [isSecond, isHabitual] = vi.hoisted(() => [vi.fn(() => false), vi.fn(() => false)]);
vi.mock('../../../panel/double-press.ts', () => ({ isSecondPress: isSecond, isHabitualPress: isHabitual }));

function editorOf(stored: HouseDesign = {}, level = 1) {
  const editor = newEditor({ stored: () => stored, level: () => level } as BuilderMode);
  return Object.assign(editor, { tab: 'room', tool: 'room' });
}

/** Draws with one finger, and returns the message for the player. */
function draw(editor: Editor, ...corners: Corner[]) {
  for (const [index, place] of corners.entries())
    (index ? followStroke : beginStroke)(editor, hoverOn(editor, place));
  return endStroke(editor);
}

test('a room follows the finger until it is lifted, and is undone in one step', () => {
  const editor = editorOf();
  beginStroke(editor, hoverOn(editor, [2.1, 1.9]));
  followStroke(editor, hoverOn(editor, [8, 8]));
  expect(editor.d.f).toHaveLength(36);
  followStroke(editor, hoverOn(editor, [4.2, 3.8]));
  expect([endStroke(editor), editor.d.f?.length, editor.past.length]).toEqual(['', 4, 1]);
  expect(draw(editor, [6, 6])).toBe('Drag a box of at least 1 × 1.');
  beginStroke(editor, hoverOn(editor, [5, 5]));
  followStroke(editor, hoverOn(editor, [9, 9]));
  cancelStroke(editor);
  expect(editor.d.f).toHaveLength(4);
  expect([undo(editor), editor.d, undo(editor)]).toEqual([true, {}, false]);
});

test('furniture finds its wall, goes where it is dragged, and stays out of taken cells', () => {
  const editor = editorOf();
  draw(editor, [2, 2], [5, 5]);
  Object.assign(editor, { tab: 'furn', tool: 'item', ipick: 'bed' });
  draw(editor, [2.5, 4.5]);
  draw(editor, [3.5, 3.5]);
  expect(editor.d.g).toEqual([
    [2, 4, 'bed', 3],
    [3, 3, 'bed', 0],
  ]);
  isSecond.mockReturnValueOnce(true);
  draw(editor, [3.5, 3.5]);
  expect(editor.tool, 'whoever put it there by two taps goes on with the next one').toBe('item');
  // A tap on a piece selects it, even while another one is to be placed.
  draw(editor, [3.5, 3.5]);
  expect([editor.tool, editor.sel]).toEqual(['select', [3, 3]]);
  expect(draw(editor, [3.5, 3.5], [2.5, 4.5])).toMatch(/taken/);
  draw(editor, [3.5, 3.5], [7.5, 3.5]);
  expect(editor.sel).toEqual([7, 3]);
});

test('a double press takes away a bed and not the floor below it, or one wall and not the next', () => {
  const editor = editorOf();
  draw(editor, [2, 2], [5, 5]);
  Object.assign(editor, { tab: 'furn', tool: 'item', ipick: 'bed' });
  draw(editor, [3.5, 3.5]);
  const { f: floors, w: walls = [] } = editor.d;
  for (const [tool, place] of [
    ['erase', [3.5, 3.5]],
    ['erasew', [3.6, 2]],
  ] as const) {
    editor.tool = tool;
    draw(editor, place);
    isHabitual.mockReturnValue(true);
    draw(editor, place);
    isHabitual.mockReturnValue(false);
  }
  expect(editor.d).toMatchObject({ g: [], f: floors });
  expect(editor.d.w).toHaveLength(walls.length - 1);
});

test('a finger paints every wall that it passes, in one step', () => {
  const editor = editorOf();
  draw(editor, [2, 2], [5, 5]);
  Object.assign(editor, { tool: 'paint', paintc: '#a5402d' });
  expect(draw(editor, [2.5, 5], [3.5, 5], [4.5, 5], [9, 9])).toBe('');
  expect(editor.d.w?.filter(([, , , paint]) => paint)).toHaveLength(3);
  undo(editor);
  expect(editor.d.w?.some(([, , , paint]) => paint)).toBe(false);
});

test('stairs wait for the level that opens the storey above', () => {
  const editor = editorOf({ f: [[2, 2, 'f_wood']] });
  Object.assign(editor, { tool: 'stairs' });
  expect(draw(editor, [2.5, 2.5])).toMatch('unlocks at empire level 3');
  const later = editorOf({ f: [[2, 2, 'f_wood']] }, 3);
  Object.assign(later, { tool: 'stairs' });
  expect(draw(later, [2.5, 2.5])).toMatch('1st floor is built');
});
