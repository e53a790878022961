import { expect, test } from 'vitest';
import { allUnsaved } from './unsaved.ts';

test('a browser that blocks its store has nothing left unsaved', () => {
  Object.defineProperty(globalThis, 'localStorage', {
    configurable: true,
    get() {
      throw new Error('SecurityError');
    },
  });
  expect(allUnsaved()).toEqual([]);
});
