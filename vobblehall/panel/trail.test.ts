import { expect, test, vi } from 'vitest';
import { closeOverlaysThen } from '../core/notices.ts';
import { placeBefore, showScreen, V3P } from './screens.ts';
import { install } from './trail.ts';

const enter = vi.fn();
vi.mock(import('../map/frame/frame-loop.ts'), async (actual) => ({
  ...(await actual()),
  reopenCover: () => enter,
}));
vi.mock(import('../core/page/tabs.ts'), async (actual) => ({ ...(await actual()), curTab: 'zezo' }));

test('the way back to the hotel remains until the player opens something else', () => {
  const nothing = { querySelector: () => null, querySelectorAll: () => [], getElementById: () => null };
  vi.stubGlobal('document', nothing);
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  vi.stubGlobal('history', { state: {}, pushState() {}, replaceState() {} });
  for (const key of ['soc', 'chat', 'build']) V3P[key] = () => {};
  install();
  const leadsBack = (key: string) => {
    showScreen(key);
    return Boolean(placeBefore());
  };
  closeOverlaysThen(() => showScreen('soc'));
  expect(['soc', 'chat', 'soc', 'build', 'soc'].map(leadsBack)).toEqual([true, false, true, false, false]);
});
