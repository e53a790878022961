import { expect, test } from 'vitest';
import { openCity } from '../../../../map/sync/city-for-tests.ts';

test('whoever goes on to another park leaves there what they were about to build', async () => {
  await openCity();
  const { install } = await import('./at-work.ts');
  const { hand } = await import('../building/hand.ts');
  const { turnTo } = await import('../loading.ts');
  install();
  const entry = { code: 'carousel', w: 2, h: 2 } as never;
  Object.assign(hand, { plan: { entry, at: [24, 40], fits: true }, way: [[23, 47]] });
  turnTo('@Ben');
  expect(hand).toMatchObject({ plan: null, way: [] });
});
