import { expect, test, vi } from 'vitest';
import { install } from '../../panel/press-guard.ts';
import { setIf } from './set-if.ts';

test('a button that is being pressed stays until the finger has left, though new prices come', async () => {
  const page = new EventTarget();
  vi.stubGlobal('window', page);
  vi.stubGlobal('Node', EventTarget);
  vi.useFakeTimers();
  install();
  const replaceChildren = vi.fn();
  const box = { contains: () => true, replaceChildren } as never;
  const tell = (price: string) => setIf(box, price, () => [price]);
  tell('$23');
  page.dispatchEvent(new Event('pointerdown'));
  tell('$24');
  expect(replaceChildren.mock.calls).toEqual([['$23']]);
  page.dispatchEvent(new Event('click'));
  await vi.advanceTimersByTimeAsync(10);
  expect(replaceChildren.mock.lastCall).toEqual(['$24']);
});
