import { expect, test } from 'vitest';
import { welcomeWithShop } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { tokenOf } from './player.ts';

const game = openGame({}, (call) => welcomeWithShop(call, 'coffee', { earned: 20_000 }));

test("quick successive changes of a trader's limits are all saved on a slow network", async () => {
  const page = await game.visit('/', { as: '@ada' });
  const token = await tokenOf(page);
  const ask = <Answer>(name: string, body = {}) => game.ask<Answer>(`/rest/v1/rpc/${name}`, body, token);
  const look = { p_role: 'tycoon', p_emoji: '🤖', p_color: '#e84142' };
  const { id: p_agent } = await ask<{ id: number }>('net_create', { p_name: 'Penny', ...look });
  await ask('agent_job_set', { p_agent, p_job: 'trader', p_active: true, p_markup: 1 });
  const first = { symbols: ['NVDA'], per_trade: 1000, max_total: 15_000, tp: 5, sl: 5, dip: 1, keep: 5000 };
  await ask('agent_trader_set', { p_agent, p_cfg: first });
  const limits = async () => {
    const { agents } = await ask<{ agents: { job: { cfg: typeof first } }[] }>('agent_jobs_me');
    return agents[0]?.job.cfg;
  };
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('agentwork'));
  await page.locator('.calimits').waitFor();
  await page.route('**/rest/v1/**', async (route) => {
    await new Promise((done) => setTimeout(done, 400));
    await route.continue();
  });
  for (const [label, value] of [
    ['Never more than', '2000'],
    ['Always keep', '6000'],
    ['Sell at profit', '8'],
  ] as const) {
    await page.locator('.calimits').getByLabel(label).fill(value);
    // Clicks even if the button is disabled.
    await page.getByText('Save limits').dispatchEvent('click');
  }
  await expect.poll(limits).toEqual({ ...first, max_total: 2000, keep: 6000, tp: 8 });
});
