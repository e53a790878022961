import { expect, test, vi } from 'vitest';
import { inCity } from './in-the-city.ts';

const page = vi.hoisted(() => ({
  curTab: '',
  lookAtCity() {
    page.curTab = 'zezo';
  },
}));
let arrive = () => {};

vi.mock('../core/page/tabs.ts', () => page);
vi.mock('../map/showing.ts', () => ({ cgGo() {} }));
vi.mock('../map/sync/loading.ts', () => ({
  cityKnown: () =>
    new Promise<void>((done) => {
      arrive = done;
    }),
}));
vi.mock('./phone-panel.ts', () => ({ callPanel() {} }));
vi.mock('./trail.ts', () => ({ beginTrail() {} }));

test.each([
  ['opens once the city is there', 'zezo', 1],
  ['opens nowhere for whoever has gone back before', 'market', 0],
])('what a page shows in the city %s', async (_, tab, times) => {
  page.curTab = 'market';
  const show = vi.fn();
  const shown = inCity(show);
  page.curTab = tab;
  arrive();
  await shown;
  expect(show).toHaveBeenCalledTimes(times);
});
