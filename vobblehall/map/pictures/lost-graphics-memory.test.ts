import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { HOUR, MINUTE } from '../../../records/time.ts';
import { install } from './lost-graphics-memory.ts';

const history = {
  state: null as object | null,
  replaceState(state: object) {
    history.state = state;
  },
};

beforeEach(() => {
  vi.useFakeTimers({ now: Date.UTC(2026, 5, 1) });
  history.state = { steps: 2 };
});
afterEach(() => {
  vi.useRealTimers();
});

/** Opens the page on a phone that frees its graphics memory after some time. */
function openPage({ lostAfter = MINUTE, fields = [] as object[] } = {}) {
  const map = new EventTarget();
  const reload = vi.fn();
  const getContext = vi.fn();
  class Canvas {
    getContext(...args: unknown[]) {
      getContext(...args);
    }
  }
  vi.stubGlobal('HTMLCanvasElement', Canvas);
  vi.stubGlobal('history', history);
  vi.stubGlobal('location', { reload });
  vi.stubGlobal('document', {
    body: { querySelectorAll: () => fields },
    getElementById: () => map,
    querySelector: () => null,
  });
  install();
  new Canvas().getContext('2d', { alpha: false });
  const [[, settings]] = getContext.mock.calls as [[string, object]];
  const isInMainMemory = 'willReadFrequently' in settings;
  vi.advanceTimersByTime(lostAfter);
  // Main memory is never lost.
  if (!isInMainMemory) map.dispatchEvent(new Event('contextrestored'));
  return { isInMainMemory, reloads: reload.mock.calls.length, reload };
}

test('reloads twice after lost graphics memory, then uses main memory', () => {
  const opened = Array.from({ length: 4 }, () => openPage());
  expect(opened.map(({ reloads }) => reloads)).toEqual([1, 1, 0, 0]);
  expect(opened.map(({ isInMainMemory }) => isInMainMemory)).toEqual([false, false, true, true]);
  expect(history.state).toMatchObject({ steps: 2 });
});

test('always reloads if hours lie between', () => {
  const opened = Array.from({ length: 4 }, () => openPage({ lostAfter: HOUR }));
  expect(opened.map(({ reloads }) => reloads)).toEqual([1, 1, 1, 1]);
});

test("doesn't reload while the player is writing", () => {
  const field = { value: 'To all my neighb', defaultValue: '' };
  const { reload } = openPage({ fields: [field] });
  vi.advanceTimersByTime(HOUR);
  expect(reload).not.toHaveBeenCalled();
  field.value = '';
  vi.advanceTimersByTime(MINUTE);
  expect(reload).toHaveBeenCalledOnce();
});

test('ignores number fields, which have a value from the start', () => {
  const { reload } = openPage({ fields: [{ value: '1,000', defaultValue: '', inputMode: 'decimal' }] });
  expect(reload).toHaveBeenCalledOnce();
});
