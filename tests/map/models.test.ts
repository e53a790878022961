import { expect, test } from 'vitest';
import { openStage } from '../../tools/stage.js';
import type { models } from './models-page.ts';

declare const window: { models: typeof models };

test('draws the visible sides of blocks, and returns which they are', async () => {
  const stage = await openStage('tests/map/models-page.ts');
  const pair = (...args: Parameters<typeof models.pair>) =>
    stage.page.evaluate((all) => window.models.pair(...all), args);
  const joined = ['1,1,0 0,1,0', '1,1,0 0,0,1', '2,1,0 1,0,0', '2,1,0 0,1,0', '2,1,0 0,0,1'];

  const gold = await pair(['gold', 'gold'], '#0000ff');
  expect(gold.sides).toEqual(joined);
  const [red = 0, green = 0, blue = 0, opacity] = gold.pixel;
  expect(red > green && green > 2 * blue && opacity === 255, `gold: ${gold.pixel}`).toBe(true);

  const glass = await pair(['glass', 'glass'], '#5aa9ff');
  expect(glass.sides).toEqual(joined);
  expect(glass.pixel[3], 'nothing shines through').toBe(255);
  expect((await pair(['wood', 'glass'], '#5aa9ff')).sides).toContain('1,1,0 1,0,0');

  const turned = await pair(['matte', 'stone'], '#ffffff', 1);
  expect(turned.size).toEqual([3, 4]);
  expect(turned.O[0]).toBe(36);
  expect(turned.sides.map((side) => side.split(' ')[0])).toContain('1,2,0');
  await stage.close();
});
