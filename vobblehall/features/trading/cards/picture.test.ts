import { expect, test, vi } from 'vitest';
import { type Pen, write } from './picture.ts';

vi.mock('../../../core/language/language.ts', () => ({
  zezoT: (text: string) => ({ MEDALS: 'MEDALLAS' })[text] ?? text,
}));

test('a trader’s card is written in their language, with letters that fit', () => {
  const pen = { font: '', measureText: (text: string) => ({ width: 50 * text.length }), fillText: vi.fn() };
  const place = { x: 10, y: 20, most: 200 };
  write(pen as never as Pen, 'MEDALS', 'body 700 20', '#fff', place);
  expect(pen.fillText.mock.calls).toEqual([['MEDALLAS', 10, 20]]);
  expect(pen.font).toContain('700 10px');
});
