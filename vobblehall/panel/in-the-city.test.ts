import { expect, test, vi } from 'vitest';
import { ZEZO } from '../map/state.ts';
import { showInCity } from './in-the-city.ts';

const page = vi.hoisted(() => ({
  curTab: '',
  openCityTab() {
    page.curTab = 'zezo';
  },
}));
let arrive = () => {};

vi.mock('../core/page/tabs.ts', () => page);
vi.mock('../map/showing.ts', () => ({ cgGo() {} }));
vi.mock('../map/sync/loading.ts', () => ({
  cityReady: () =>
    new Promise<void>((done) => {
      arrive = done;
    }),
}));
vi.mock('./phone-panel.ts', () => ({ openPanel() {}, isPanelClosed: () => false }));
vi.mock('./trail.ts', () => ({ beginTrail() {} }));

test.each([
  ['opens once the city is there', 'zezo', 'emp', 1],
  ["doesn't open if the player has gone back", 'market', 'emp', 0],
  ["doesn't open if the player has opened another screen", 'zezo', 'menu', 0],
])('a screen that another page opens in the city %s', async (_, tab, screen, times) => {
  page.curTab = 'market';
  ZEZO.tabv = 'emp';
  const show = vi.fn();
  const shown = showInCity(show);
  page.curTab = tab;
  ZEZO.tabv = screen;
  arrive();
  await shown;
  expect(show).toHaveBeenCalledTimes(times);
});
