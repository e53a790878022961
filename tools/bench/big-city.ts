import { createTokens } from '../../backend/accounts/tokens.ts';
import { signingKey } from '../../backend/city/signing-key.ts';
import type { Database } from '../../backend/database/database.ts';
import { openStore } from '../../backend/store.ts';
import { copyOfTheCity, foundCity } from '../../backend/testing/founded-city.ts';
import { letTrade, type Trader, traderOf } from '../../backend/testing/trials/kill-trial.ts';
import { costs } from './costs.ts';
import { playTogether } from './crowd.ts';
import { letAYearPass } from './year.ts';

/** For a quick run: `ACCOUNTS=300 npm run bench big-city`. */
const ACCOUNTS = Number(process.env.ACCOUNTS ?? 30_000);
/** Players who are online at the same time. */
const PLAYERS = 300;

/** The slowest procedures, views and jobs in a city where this many accounts have played for a year. */
export async function bigCity() {
  // A city of this size needs a PostgreSQL server.
  const { TEST_DATABASE_SERVER } = process.env;
  if (TEST_DATABASE_SERVER) {
    await foundCity(TEST_DATABASE_SERVER);
    process.env.DATABASE_SERVER = TEST_DATABASE_SERVER;
  }
  const city = await copyOfTheCity();
  const filled = await city.open();
  await letAYearPass(filled, ACCOUNTS);
  const traders = await signIn(filled);
  await filled.close();
  console.log(`  ${traders.length} of them play at once`);
  await playTogether(city, traders);
  const database = await city.open();
  await costs(database);
  await database.close();
  await city.remove();
  delete process.env.DATABASE_SERVER;
}

/** Signs in the players who were online last. */
export async function signIn(database: Database) {
  const store = openStore(database);
  const tokens = createTokens(store, await store.atomic(signingKey));
  const counts = await store.atomic(
    (call) => call.all<{ account: string; handle: string }>`select account, handle
      from players join online on online.player = players.id
      where account is not null and not is_bot order by until desc, handle limit ${PLAYERS}`,
  );
  const traders: Trader[] = [];
  for (const { account, handle } of counts)
    traders.push(traderOf(handle, (await tokens.start(account)).access_token, traders.length));
  await letTrade(database, traders);
  return traders;
}
