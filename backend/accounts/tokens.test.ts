import { expect, test } from 'vitest';
import type { Store } from '../store.ts';
import { testCity } from '../testing/city.ts';
import { clearForgotten } from './cleanup.ts';
import { createTokens } from './tokens.ts';

const city = testCity();

function anAccount() {
  return city.atomic(async (call) => {
    const account = await call.one<{ id: string }>`insert into accounts (kind, created_at)
      values ('email', ${call.now}) returning id`;
    return account?.id ?? '';
  });
}

test('ends the least recently used of many sign-ins', async () => {
  const tokens = createTokens({ atomic: city.atomic } as unknown as Store, 'any key');
  const account = await anAccount();
  const [first, second] = [await tokens.start(account), await tokens.start(account)];
  for (let count = 2; count < 31; count++) await tokens.start(account);
  await expect(tokens.refresh(first.refresh_token)).rejects.toThrow('not_signed_in');
  await tokens.refresh(second.refresh_token);
});

test('deletes accounts that were never played with', async () => {
  await city.players('@Anna');
  await anAccount();
  const accounts = () => city.atomic((call) => call.all`select id from accounts where kind = 'email'`);
  const before = await accounts();
  city.wait(91 * 24);
  await city.atomic((call) => clearForgotten.run(call));
  expect(await accounts()).toHaveLength(before.length - 1);
});
