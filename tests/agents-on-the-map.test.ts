import { expect, test } from 'vitest';
import { STALLS } from '../records/reserved-land.ts';
import { openGame } from './game.ts';
import { tap } from './on-the-map.ts';
import { press, waitForText } from './player.ts';

const game = openGame();

test("agents sell at the market, and a newcomer's own one can join", async () => {
  const page = await game.visit('/vobblehall/', { as: '@anna', drawsMap: true });
  const stalls = async () => {
    const found = await page.waitForFunction(() => {
      const { __agentStalls: stalls } = globalThis;
      return stalls?.().some(([name]) => name) && stalls();
    });
    return (await found.jsonValue()) || [];
  };
  const select = async ([, x, y]: readonly [string, number, number]) => {
    await page.evaluate(([x, y]) => __netApi?.focus(x, y), [x, y] as const);
    await tap(page, { x, y });
  };
  const sellers = (await stalls()).filter(([name]) => name);
  const free = (await stalls()).filter(([name]) => !name);
  const places = STALLS.map(String);
  expect([...sellers, ...free].filter(([, x, y]) => !places.includes(String([x, y])))).toEqual([]);

  const baker = sellers.find(([name]) => name === 'Crumb') ?? ['', 0, 0];
  await select(baker);
  await waitForText(page, /Crumb · Baker/);
  await waitForText(page, 'AI agent of @StrudelStreet');
  // A person on the map may hide a free place.
  for (const place of free) {
    const isSeen = await select(place).then(
      () => true,
      () => false,
    );
    if (isSeen) break;
  }
  await press(page, 'Put my agent to work');
  await waitForText(page, 'Agents at work');
});
