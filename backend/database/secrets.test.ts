import { expect, test } from 'vitest';
import { testCity } from '../testing/city.ts';

const city = testCity();

/** Columns that give access to an account, a wallet or the outcome of a game, or identify a person. */
const SECRETS = [
  'accounts.email',
  'accounts.password',
  'adviser_tasks.key_hash',
  'adviser_tasks.token',
  'answered.answer',
  'chain_operator.key',
  'devices.device',
  'mail_links.code',
  'mails.text',
  'mails.to',
  'messages.body',
  'networks.network',
  'players.device',
  'price_secret.secret',
  'prizes.salt',
  'sessions.refresh_token',
  'signing_key.key',
  'x_codes.code',
];

test('no public view reads a secret column', async () => {
  const { known, shown } = await city.atomic(async (call) => ({
    known: await call.all<{ name: string }>`select table_name || '.' || column_name as name
      from information_schema.columns
      where table_schema = 'public' and table_name || '.' || column_name = any(${SECRETS})`,
    shown: await call.all`select view_name, table_name || '.' || column_name as name
      from information_schema.view_column_usage
      where table_schema = 'public' and table_name || '.' || column_name = any(${SECRETS})`,
  }));
  expect(known.map(({ name }) => name).sort()).toEqual(SECRETS);
  expect(shown).toEqual([]);
});
