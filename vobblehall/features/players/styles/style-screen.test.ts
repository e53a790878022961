import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

vi.mock('./style-picture.ts', () => ({ repaintStyles() {}, stylePicture() {} }));

test('the style shop is rebuilt at once if its styles could not be read', async () => {
  const { ZEZO } = await openCity({ player: '@anna' });
  const { zezoPanel } = await import('../../../map/showing.ts');
  const { V3 } = await import('../../../map/town.ts');
  const { V3P } = await import('../../../panel/screens.ts');
  const { install } = await import('./style-screen.ts');
  const built = vi.fn();
  zezoPanel.after('test', built);
  V3.cos = [];
  V3P.style = () => {};
  ZEZO.tabv = 'style';
  install();
  await vi.waitFor(() => expect(built).toHaveBeenCalledOnce());
});

test('the style shop is rebuilt for the building that the player selects on the map', async () => {
  const { ZEZO } = await openCity({ player: '@anna' });
  const { zezoPanel } = await import('../../../map/showing.ts');
  const { selectPlot } = await import('../../../map/controls/tap.ts');
  (await import('./style-shop.ts')).install();
  const built = vi.fn();
  zezoPanel.after('test', built);
  ZEZO.tabv = 'style';
  selectPlot({ x: 10, y: 10 });
  expect(built).toHaveBeenCalledOnce();
});
