import { expect, test } from 'vitest';
import { errText, Refusal } from './errors.ts';

const unknown = 'Something went wrong. Try again later.';
const poor = 'Not enough balance in your wallet for this payment and the gas.';

test.each([
  [new Error('{"code":"P0001","message":"clan_full"}'), '', 'This clan is full (10 members).'],
  [new Error('not_in_clan'), '', 'You are not in a clan.'],
  [new Error('too_many_duels'), '', 'You already have 3 open duels.'],
  [new Refusal('{"error":"clan_full"}', 'clan_full'), '', 'This clan is full (10 members).'],
  [new Refusal('{"error":"clan_fuller"}', 'clan_fuller'), '', unknown],
  ['too_many', '', 'You reached the maximum for this. Close or sell something first.'],
  [new Error('CLAN_FULL'), 'Failed.', 'Failed.'],
  [new Error('500'), '', unknown],
  [new TypeError('Failed to fetch'), 'Failed.', 'No connection. Try again in a moment.'],
  [
    {
      code: -32603,
      message: 'Internal error',
      data: { message: 'insufficient funds for gas * price + value' },
    },
    '',
    poor,
  ],
  [undefined, undefined, unknown],
])('%s', (error, otherwise, expected) => {
  expect(errText(error, otherwise)).toBe(expected);
});
