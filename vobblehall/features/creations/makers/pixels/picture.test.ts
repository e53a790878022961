import { expect, test } from 'vitest';
import { EMPTY } from './cells.ts';
import { newPicture } from './picture.ts';

const place = (column: number, row: number) => ({ x: (column + 0.5) / 32, y: (row + 0.5) / 32 });

function begin() {
  const brush = { tool: 'brush', digit: '2', ground: 'f', isMirrored: false };
  const picture = newPicture(EMPTY, brush, () => {});
  return { brush, picture, at: (column: number, row: number) => picture.read()[32 * row + column] };
}

test('a quick stroke skips no cells, and ignores those outside the picture', () => {
  const { picture, at } = begin();
  picture.press(place(0, 5));
  picture.move([place(40, 5), place(40, 9), place(31, 9)]);
  for (let column = 0; column < 32; column++) expect(at(column, 5)).toBe('2');
  expect([at(0, 6), at(31, 9), at(30, 9)]).toEqual(['f', '2', 'f']);
});

test('a mirror follows brush and eraser but not the fill, which stops at other colours', () => {
  const { brush, picture, at } = begin();
  brush.isMirrored = true;
  picture.press(place(0, 3));
  expect([at(0, 3), at(31, 3)]).toEqual(['2', '2']);
  brush.tool = 'erase';
  picture.press(place(31, 3));
  expect(picture.read()).toBe(EMPTY);
  brush.tool = 'brush';
  picture.press(place(12, 0));
  picture.move([place(12, 31)]);
  Object.assign(brush, { tool: 'fill', digit: 'e' });
  picture.press(place(0, 0));
  expect([at(11, 31), at(12, 4), at(13, 0), at(31, 0)]).toEqual(['e', '2', 'f', 'f']);
});

test('undoes forty steps, even those that a drawing has covered', () => {
  const { picture, at } = begin();
  for (let step = 0; step < 41; step++) picture.press(place(step % 32, Math.floor(step / 32)));
  picture.replace('3'.repeat(1024));
  picture.undo();
  expect([at(8, 1), at(9, 1)]).toEqual(['2', 'f']);
  for (let step = 0; step < 50; step++) picture.undo();
  expect([at(1, 0), at(2, 0)]).toEqual(['2', 'f']);
});
