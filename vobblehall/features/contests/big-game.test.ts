import { expect, test } from 'vitest';
import { suggestedBet } from './big-game-screen.ts';

test.each([
  [0, 5_000, 100],
  [2_345, 5_000, 200],
  [1_000_000, 20_000, 5_000],
  [1_000_000, 4_200, 4_200],
])('with %i coins and a limit of %i, the field starts at %i', (balance, most, bet) => {
  expect(suggestedBet(balance, most)).toBe(bet);
});
