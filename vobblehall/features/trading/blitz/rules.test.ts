import { expect, test } from 'vitest';
import { gameAfter, START } from './rules.ts';

/** Plays answers with all of their time left: "+" is right, "-" wrong. */
function play(calls: string) {
  return [...calls].reduce((game, call) => gameAfter(game, call === '+', 1), START);
}

test.each([
  ['+', { score: 150, combo: 2, limit: 7750 }],
  ['+++++', { score: 1750, combo: 5, streak: 5, lives: 3 }],
  ['++-+', { score: 550, combo: 2, streak: 1, maxStreak: 2, lives: 2, limit: 7250 }],
  ['+'.repeat(17), { limit: 4000, combo: 5 }],
  ['---', { score: 0, lives: 0 }],
])('after the calls %s', (calls, game) => {
  expect(play(calls)).toMatchObject(game);
});
