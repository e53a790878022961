import { expect, test, vi } from 'vitest';
import { zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { V3P } from '../../../panel/screens.ts';
import { NFTS, studioChanged, workOf } from './state.ts';

vi.mock('../../../core/backend.ts', async (original) => ({
  ...(await original<object>()),
  rpc: async () => null,
}));

test("many viewed works don't slow down the open one", () => {
  const build = vi.fn();
  V3P.nft = () => {};
  ZEZO.tabv = 'nft';
  zezoPanel.after('test', build);
  const cached = Array.from({ length: 50 }, (_, id) => workOf(id));
  NFTS.view = 7;
  studioChanged();
  expect(build.mock.calls.length).toBeLessThan(5);
  expect(workOf(7)).toBe(cached[7]);
});
