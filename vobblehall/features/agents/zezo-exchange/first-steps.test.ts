/*
 * Checks which step `nextStep` gives for each state of wallet and limits.
 */
import { expect, test } from 'vitest';
import { nextStep } from './first-steps.ts';
import type { Exchange } from './state.ts';

/**
 * Valid for another minute. The cases change one property each; `until: 1` lies long in the past.
 */
const set = { perTrade: 100, perDay: 500, until: Date.now() / 1000 + 60, now: 100 };

test.each([
  ['without a wallet', '', null, 0],
  ['without limits', '0xa', { ...set, perDay: 0 }, 1],
  ['whose limits have ended', '0xa', { ...set, until: 1 }, 1],
  ['whose limits are set', '0xa', set, 2],
  ["whose limits can't be read", '0xa', null, 2],
])('a player %s is led to the right step', (_, wallet, limits, step) => {
  expect(nextStep({ me: { wallet }, limits } as Exchange)).toBe(step);
});
