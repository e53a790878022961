import { expect, test } from 'vitest';
import { openStage } from '../../tools/stage.js';
import type { dusk } from './dusk-page.ts';

declare const window: { dusk: typeof dusk };

test('in the evening, houses have a warm and a cool side, and some lit windows, at every zoom', async () => {
  const stage = await openStage('tests/map/dusk-page.ts');
  for (const zoom of [1, 3.5]) {
    const coloursAt = (time: 'day' | 'sunset') =>
      stage.page.evaluate(([hour, closeness]) => window.dusk.house(hour, closeness), [time, zoom] as const);
    const warmth = ([red = 0, , blue = 0]: number[]) => red / blue;
    const day = await coloursAt('day');
    expect(day.left).toEqual(day.right);
    const evening = await coloursAt('sunset');
    expect(warmth(evening.right)).toBeGreaterThan(1.4);
    expect(warmth(evening.left)).toBeLessThan(0.9);
    const lit = evening.windows.filter(([red = 0, , blue = 0]) => red > 200 && red > 1.5 * blue);
    expect(lit.length, 'lit windows').toBeGreaterThan(0);
  }
  await stage.close();
});
