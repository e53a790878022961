import { beforeAll, expect, test, vi } from 'vitest';
import { ERR, Refusal } from '../../core/errors.ts';
import { CERR, cErr, payErr, refusalsOf } from './action-errors.ts';

beforeAll(() => {
  refusalsOf.net_ = { bad_name: 'Name your agent.' };
});

const elsewhere = CERR.bad_name;

test.each([
  [Object.assign(new Refusal('', 'bad_name'), { asked: 'net_create' }), undefined, 'Name your agent.'],
  [Object.assign(new Error('{"message":"bad_name"}'), { asked: 'net_set' }), undefined, 'Name your agent.'],
  [Object.assign(new Refusal('', 'bad_name'), { asked: 'empire_rename' }), undefined, elsewhere],
  [Object.assign(new Refusal('', 'no_coins'), { asked: 'net_create' }), undefined, CERR.no_coins],
  ['bad_name', 'net_create', 'Name your agent.'],
  ['bad_name', undefined, elsewhere],
])('the text of an error code depends on the action: %o %s', (error, procedure, sentence) => {
  expect(cErr(error, procedure)).toBe(sentence);
});

test("payment errors say what to do, or contain the wallet's message", () => {
  for (const code of ['try_again', 'maybe_done'] as const)
    expect(payErr(new Refusal('', code))).toBe(ERR[code]);
  vi.spyOn(console, 'error').mockReturnValue();
  expect(payErr(new Error('blocked by policy'))).toBe('Payment error: blocked by policy');
});
