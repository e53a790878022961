import { expect, test, vi } from 'vitest';
import { openCity } from '../../map/sync/city-for-tests.ts';

test("the market of limited buildings stays in sight when it can't be read again", async () => {
  const views = { empire_ed_market: [{ code: 'lt_pyramid' }], empire_ed_open: [], empire_korl_burned: [] };
  const { answers } = await openCity({ answers: views });
  const { market, marketChanged } = await import('./market-rows.ts');
  await expect.poll(() => market().d?.buildings).toHaveLength(1);
  const failing = vi.fn(() => new Error('down'));
  answers.empire_ed_open = failing;
  marketChanged();
  market();
  await expect.poll(() => failing).toHaveBeenCalled();
  await new Promise((done) => setTimeout(done, 20));
  expect(market()).toMatchObject({ d: { buildings: [{ code: 'lt_pyramid' }] }, failure: undefined });
});
