import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

vi.mock('./emote-button.ts', () => ({ emoteButton() {} }));
vi.mock('./feed.ts', () => ({ fxShow() {}, mapFeed() {} }));

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a few seconds in the open game count as a visit', async () => {
  vi.useFakeTimers();
  const { calls } = await openCity({ player: '@anna' });
  const page = new EventTarget();
  Object.assign(document, { hidden: true, addEventListener: page.addEventListener.bind(page) });
  (await import('./presence.ts')).install();
  await vi.advanceTimersByTimeAsync(90_000);
  expect(calls).not.toContain('empire_ping');
  Object.assign(document, { hidden: false });
  page.dispatchEvent(new Event('visibilitychange'));
  await vi.advanceTimersByTimeAsync(5000);
  expect(calls).toContain('empire_ping');
});
