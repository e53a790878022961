import { toFunctionSelector } from 'viem';
import { expect, test } from 'vitest';
import { KorlAbi, PrizeVaultAbi } from '../../../contracts/abi.ts';
import { callOf } from './contracts.ts';
import { SELECTORS } from './reads.ts';

const word = (hex: string) => hex.padStart(64, '0');
const [payee, ref, salt] = ['Ab'.repeat(20), '12'.repeat(16), 'ab'.repeat(32)];

test('a claim names its week and salt, and a payment its reference', async () => {
  expect(await callOf('prizeVault', 'claim', 12n, `0x${salt}`)).toBe(`0x31d14457${word('c')}${salt}`);
  const paid = `0x64b766ea${word(payee.toLowerCase())}${word('5')}${ref.padEnd(64, '0')}`;
  expect(await callOf('cityPay', 'pay', `0x${payee}`, 5n, `0x${ref}`)).toBe(paid);
});

test('the selectors used on each visit match the contracts', () => {
  const named = [...KorlAbi, ...PrizeVaultAbi].flatMap((each) =>
    each.type === 'function' ? [[each.name, toFunctionSelector(each)]] : [],
  );
  const { gathered, ...selectors } = SELECTORS;
  expect(Object.fromEntries(named)).toMatchObject(selectors);
});
