import { expect, test } from 'vitest';
import { openCity, plot } from '../sync/city-for-tests.ts';

test("finishing a move doesn't change a newly selected plot", async () => {
  const { ZEZO, zezoLoad } = await openCity({
    player: '@Anna',
    answers: {
      empire_map: [plot(8, 8, 'house'), plot(8, 9)],
      empire_move: () => {
        ZEZO.sel = { x: 3, y: 3 };
        return {};
      },
    },
  });
  const { moveTo } = await import('./moving.ts');
  await zezoLoad();
  ZEZO.sel = { x: 8, y: 8 };
  await moveTo({ x: 8, y: 8 }, { x: 8, y: 9 });
  expect(ZEZO.sel).toEqual({ x: 3, y: 3 });
});
