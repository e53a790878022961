import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.resetModules();
});

test.each([
  // Some things open without a click: a sheet that is pulled up by its edge, or by a key on the map.
  ['finger', new Event('touchend')],
  ['key', Object.assign(new Event('keydown'), { key: 'Enter' })],
])('windows opened by going back add no history entry before the next press by a %s', async (_, next) => {
  const pushState = vi.fn();
  const history = { state: { steps: 2 }, length: 5, pushState, replaceState() {} };
  const [page, document] = [new EventTarget(), new EventTarget()];
  vi.stubGlobal('history', history);
  vi.stubGlobal('window', page);
  vi.stubGlobal('document', document);
  const { backSteps } = await import('../overlays.ts');
  const { install } = await import('./browser-history.ts');
  // A window with unsaved changes asks first, which is one more step back.
  backSteps.wrap('test', () => () => [() => {}, () => {}, () => {}]);
  install();
  history.state = { steps: 1 };
  page.dispatchEvent(new Event('popstate'));
  document.dispatchEvent(new Event('toggle'));
  expect(pushState).not.toHaveBeenCalled();
  page.dispatchEvent(next);
  expect(pushState).toHaveBeenCalled();
});

test('Alt and an arrow key go back even on the map, which ignores them', async () => {
  const [page, onMap] = [new EventTarget(), vi.fn()];
  vi.stubGlobal('window', page);
  vi.stubGlobal('history', { state: {}, length: 1 });
  vi.stubGlobal('document', new EventTarget());
  const { install } = await import('./browser-history.ts');
  install();
  page.addEventListener('keydown', onMap);
  for (const altKey of [true, false])
    page.dispatchEvent(Object.assign(new Event('keydown'), { altKey, key: 'ArrowLeft' }));
  expect(onMap).toHaveBeenCalledOnce();
});
