import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import { expect, test } from 'vitest';
import { copyOfTheCity } from '../testing/founded-city.ts';
import { openFolder } from './database.ts';
import { copyCity } from './upkeep.ts';

const players = 'select count(*) from players';

test.skipIf(process.env.DATABASE_SERVER)('a copy of the city opens again, if two were wanted', async () => {
  const city = await copyOfTheCity();
  const { DATA_DIR } = city.settings;
  const database = await city.open();
  const { pool, close } = database;
  const before = (await pool.query(players)).rows;
  const [copy, same] = await Promise.all([copyCity(database, DATA_DIR), copyCity(database, DATA_DIR)]);
  expect(same).toBe(copy);
  await pool.query("insert into players (handle) values ('@late')");
  await close();

  fs.mkdirSync(`${DATA_DIR}/restored`);
  execFileSync('tar', ['xzf', copy, '-C', `${DATA_DIR}/restored`], { stdio: 'ignore' });
  const restored = await openFolder(`${DATA_DIR}/restored`);
  expect((await restored.pool.query(players)).rows).toEqual(before);
  await restored.close();
  await city.remove();
});
