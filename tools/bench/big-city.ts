import { copyOfTheCity, foundCity } from '../../backend/testing/founded-city.ts';
import { costs } from './costs.ts';
import { letAYearPass } from './year.ts';

/** For a first look: `ACCOUNTS=300 npm run bench big-city`. */
const ACCOUNTS = Number(process.env.ACCOUNTS ?? 30_000);

/** What takes longest after a year with so many accounts, of all that players can ask for and that the city does by itself. */
export async function bigCity() {
  // A city of this size belongs on a server.
  const { TEST_DATABASE_SERVER } = process.env;
  if (TEST_DATABASE_SERVER) {
    await foundCity(TEST_DATABASE_SERVER);
    process.env.DATABASE_SERVER = TEST_DATABASE_SERVER;
  }
  const city = await copyOfTheCity();
  const database = await city.open();
  await letAYearPass(database, ACCOUNTS);
  await costs(database);
  await database.close();
  await city.remove();
  delete process.env.DATABASE_SERVER;
}
