import { beforeEach, expect, test, vi } from 'vitest';
import { install } from '../../panel/press-guard.ts';
import { setIf } from './set-if.ts';

let page: EventTarget;
const replaceChildren = vi.fn();
let box: never;
const tell = (price: string) => setIf(box, price, () => [price]);

beforeEach(() => {
  page = new EventTarget();
  vi.stubGlobal('window', page);
  vi.stubGlobal('Node', EventTarget);
  vi.useFakeTimers();
  install();
  replaceChildren.mockClear();
  box = { contains: () => true, replaceChildren } as never;
});

test("new prices don't replace a button that is being pressed", async () => {
  tell('$23');
  page.dispatchEvent(new Event('pointerdown'));
  tell('$24');
  expect(replaceChildren.mock.calls).toEqual([['$23']]);
  page.dispatchEvent(new Event('click'));
  await vi.advanceTimersByTimeAsync(10);
  expect(replaceChildren.mock.lastCall).toEqual(['$24']);
});

test('the result of a press replaces updates from during the press', async () => {
  tell('$23');
  page.dispatchEvent(new Event('pointerdown'));
  tell('$24');
  page.dispatchEvent(new Event('click'));
  tell('$24, yours');
  await vi.advanceTimersByTimeAsync(200);
  expect(replaceChildren.mock.lastCall).toEqual(['$24, yours']);
});
