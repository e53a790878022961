import { expect, test } from 'vitest';
import { updateText } from './elements.ts';

test("an unchanged line isn't written again, even if it was translated", () => {
  const written: string[] = [];
  const words = new Map([['Waiting for a bite…', 'Esperando que piquen…']]);
  const line = {
    dataset: {},
    get textContent() {
      return words.get(written.at(-1) ?? '') ?? '';
    },
    set textContent(text) {
      written.push(text);
    },
  } as HTMLElement;
  for (let frame = 0; frame < 3; frame++) updateText(line, 'Waiting for a bite…');
  updateText(line, 'A bite! Reel in now!');
  expect(written).toEqual(['Waiting for a bite…', 'A bite! Reel in now!']);
});
