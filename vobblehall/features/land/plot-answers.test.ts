import { expect, test, vi } from 'vitest';
import { openCity } from '../../map/sync/city-for-tests.ts';

test('a purchase makes the prices of other land stale', async () => {
  const { zezoAct, answers } = await openCity({
    player: '@Anna',
    answers: { empire_land_price: 1500, empire_buy_land: { price: 1500 } },
  });
  const { plotAnswer } = await import('./plot-answers.ts');
  const { rpc } = await import('../../core/backend.ts');
  const price = () =>
    plotAnswer('land', { x: 20, y: 20 }, () => rpc('empire_land_price', { px: 20, py: 20 }));
  price();
  await expect.poll(() => price()).toBe(1500);
  await zezoAct('empire_buy_land', { p_x: 21, p_y: 20 });
  answers.empire_land_price = new Promise(() => {});
  expect(price()).toBeUndefined();
});

test("new insurance isn't called missing while it loads", async () => {
  await openCity({ player: '@Anna' });
  const { plotAnswer, clearPlotAnswer } = await import('./plot-answers.ts');
  const answers = ['none', 'a week'];
  const plot = { x: 10, y: 10 };
  const insurance = () => plotAnswer('insurance', plot, async () => answers.shift());
  insurance();
  await expect.poll(insurance).toBe('none');
  clearPlotAnswer('insurance', plot);
  expect(insurance()).toBeUndefined();
  await expect.poll(insurance).toBe('a week');
});

test('land that has become more expensive is only sold after the player has seen the new price', async () => {
  const questions: string[] = [];
  const ask = async ({ title }: { title: string }) => questions.push(title);
  vi.doMock('../../shared/ask.ts', () => ({ ask }));
  const code = 'price_changed';
  const dearer = new Error(JSON.stringify({ message: code, error: code }));
  const paid: unknown[] = [];
  const { zezoAct, answers } = await openCity({
    player: '@Anna',
    answers: {
      empire_buy_land: ({ p_price }: Record<string, unknown>) =>
        p_price === 9000 ? paid.push(p_price) : dearer,
    },
  });
  const { confirmNewPrice } = await import('./confirm-new-price.ts');
  const order = { p_x: 21, p_y: 20, p_price: 1500 };
  const buy = () =>
    zezoAct(
      'empire_buy_land',
      order,
      '',
      undefined,
      confirmNewPrice(order, async () => 9000),
    );
  await buy();
  expect(questions).toEqual(['It now costs 9,000 ¢. Buy it?']);
  expect(paid).toEqual([9000]);
  answers.empire_buy_land = new Error('{"error":"tile_taken"}');
  await buy();
  expect(questions).toHaveLength(1);
});
