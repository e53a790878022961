import { expect, test } from 'vitest';
import { SELLING_FEE } from '../../../records/trading/create.ts';
import { POINTS_PER_PERCENT } from '../../../records/trading/desk.ts';
import { MEME_PRICE } from '../../../records/trading/memes.ts';
import { testCity } from '../../testing/city.ts';

const city = testCity();

test('SQL functions use the same numbers as the page', async () => {
  const figures = await city.atomic(
    (call) =>
      call.one`select desk_points(1) as percent, meme_proceeds(1, 1) as meme, company_worth(0.5, 1) as company`,
  );
  expect(figures).toEqual({
    percent: POINTS_PER_PERCENT,
    meme: 1 - MEME_PRICE.vote,
    company: 1 - SELLING_FEE,
  });
});
