import fs from 'node:fs';
import os from 'node:os';
import { expect, test, vi } from 'vitest';
import { checkNotMoved } from './database/data-folder.ts';
import { openEmbedded } from './database/database.ts';
import { moveToServer } from './move-to-server.ts';
import { copyOfTheCity } from './testing/founded-city.ts';

const SERVER = 'postgres://ada:secret@db.test/korl';

test.skipIf(process.env.DATABASE_SERVER)('moves a city completely or not at all, and only once', async () => {
  const logs = [vi.spyOn(console, 'log'), vi.spyOn(console, 'warn')].map((log) => log.mockReturnValue());
  const city = await copyOfTheCity();
  const { DATA_DIR } = city.settings;
  const before = await city.open();
  await before.pool.query("insert into players (handle) values ('@Anna'), ('@O''Neill, \"Ben\" {}')");
  const places = 'select * from plots order by x, y';
  const players = 'select * from players order by id';
  const own = [(await before.pool.query(places)).rows, (await before.pool.query(players)).rows];
  await before.close();

  const folder = fs.mkdtempSync(`${os.tmpdir()}/server-`);
  const server = await openEmbedded(folder);
  // A folder in its place makes the last step fail.
  fs.mkdirSync(`${DATA_DIR}/city/moving.txt`);
  await expect(moveToServer(server, SERVER, DATA_DIR)).rejects.toThrow('EISDIR');
  expect((await server.pool.query("select to_regclass('players') as found")).rows).toEqual([{ found: null }]);
  fs.rmdirSync(`${DATA_DIR}/city/moving.txt`);
  fs.writeFileSync(`${DATA_DIR}/city/moving.txt`, 'the database korl');
  expect(() => checkNotMoved(DATA_DIR)).toThrow('may have moved to the database korl');
  fs.rmSync(`${DATA_DIR}/city/moving.txt`);
  expect(() => checkNotMoved(DATA_DIR)).not.toThrow();

  await moveToServer(server, SERVER, DATA_DIR);
  expect([(await server.pool.query(places)).rows, (await server.pool.query(players)).rows]).toEqual(own);
  await server.pool.query("insert into players (handle) values ('@Cem')");
  await moveToServer(server, SERVER, DATA_DIR);
  expect((await server.pool.query(players)).rows).toHaveLength(Number(own[1]?.length) + 1);
  expect(() => checkNotMoved(DATA_DIR)).toThrow('has moved to the database korl on db.test');
  expect(JSON.stringify(logs.map((log) => log.mock.calls))).not.toMatch(/secret|Both/);
  await server.close();

  const other = await openEmbedded(`${folder}/other`);
  await expect(moveToServer(other, SERVER, DATA_DIR)).rejects.toThrow('is empty');
  await other.close();
  fs.rmSync(folder, { recursive: true });
  await city.remove();
});
