import { afterEach, expect, test, vi } from 'vitest';
import { retryPicture } from './retry-picture.ts';

afterEach(() => void vi.useRealTimers());

test('a picture that failed to load offline loads once the network is back', () => {
  vi.useFakeTimers();
  let isOffline = true;
  let hasCome = false;
  const picture = {
    onerror() {},
    get src() {
      return 'sofa.webp';
    },
    set src(_) {
      if (isOffline) this.onerror();
      else hasCome = true;
    },
  };
  retryPicture(picture as never);
  picture.src = 'sofa.webp';
  vi.advanceTimersByTime(60_000);
  isOffline = false;
  vi.advanceTimersByTime(60_000);
  expect(hasCome).toBe(true);
});
