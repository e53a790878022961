import { expect, test } from 'vitest';
import { countIncomplete, draftOf, ready, startedDrafts } from './draft.ts';
import { WEEK } from './week.ts';

test('a pick that was locked in on another device no longer waits to be sent', () => {
  const symbols = ['AAPL', 'NVDA', 'TSLA'];
  Object.assign(WEEK, { stocks: symbols.map((symbol) => ({ symbol })) });
  for (const symbol of symbols) Object.assign(draftOf(symbol), { direction: 'long', target: '200' });
  draftOf('TSLA').target = '';
  const counts = () => [ready(), startedDrafts(), countIncomplete()];
  expect(counts()).toEqual([['AAPL', 'NVDA'], symbols, 1]);
  Object.assign(WEEK, {
    mine: new Map([
      ['AAPL', {}],
      ['TSLA', {}],
    ]),
  });
  expect(counts()).toEqual([['NVDA'], ['NVDA'], 0]);
});
