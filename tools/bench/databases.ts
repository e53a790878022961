import { foundCity } from '../../backend/testing/founded-city.ts';

/** Measures on the embedded database, then on a PostgreSQL server if there is one. */
export async function onBothDatabases(measure: () => Promise<unknown>) {
  console.log('Embedded database');
  await measure();
  const { TEST_DATABASE_SERVER } = process.env;
  if (!TEST_DATABASE_SERVER) return;
  await foundCity(TEST_DATABASE_SERVER);
  process.env.DATABASE_SERVER = TEST_DATABASE_SERVER;
  console.log('PostgreSQL server');
  await measure();
  delete process.env.DATABASE_SERVER;
}
