import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';
import { copyOfTheCity } from '../testing/founded-city.ts';
import { backUp, backUpWhenDue, expired, overQuota } from './backups.ts';
import { openEmbedded } from './database.ts';

const players = 'select count(*) from players';

test.skipIf(process.env.DATABASE_SERVER)(
  'concurrent calls share one backup, which can be restored',
  async () => {
    const city = await copyOfTheCity();
    const { DATA_DIR } = city.settings;
    const database = await city.open();
    const { pool, close } = database;
    const before = (await pool.query(players)).rows;
    const [copy, same] = await Promise.all([backUp(database, DATA_DIR), backUp(database, DATA_DIR)]);
    expect(same).toBe(copy);
    fs.mkdirSync(`${DATA_DIR}/restored`);
    execFileSync('tar', ['xzf', copy, '-C', `${DATA_DIR}/restored`], { stdio: 'ignore' });
    fs.writeFileSync(`${copy}.part`, 'half of one');
    const newest = () => {
      const copies = fs.readdirSync(`${DATA_DIR}/copies`).filter((name) => name.endsWith('.gz'));
      return Math.max(...copies.map((name) => fs.statSync(`${DATA_DIR}/copies/${name}`).mtimeMs));
    };
    const backup = newest();
    await backUpWhenDue(database, DATA_DIR);
    expect(newest(), 'none is due').toBe(backup);
    fs.utimesSync(copy, new Date(), new Date(Date.now() - 3_600_000));
    await backUpWhenDue(database, DATA_DIR);
    expect(newest()).toBeGreaterThan(backup);
    const tomorrow = new Date(Date.now() + 24 * 3_600_000);
    for (let year = 2900; year < 2940; year++)
      fs.writeFileSync(`${DATA_DIR}/copies/${year}-01-01T00-00.tar.gz`, '');
    for (const name of fs.readdirSync(`${DATA_DIR}/copies`))
      fs.utimesSync(`${DATA_DIR}/copies/${name}`, tomorrow, tomorrow);
    await backUpWhenDue(database, DATA_DIR);
    const times = fs
      .readdirSync(`${DATA_DIR}/copies`)
      .map((name) => fs.statSync(`${DATA_DIR}/copies/${name}`).mtimeMs);
    expect(Math.min(...times), 'the clock ran ahead').toBeLessThan(Date.now() + 1000);
    expect(fs.readdirSync(`${DATA_DIR}/copies`)).not.toContain(`${path.basename(copy)}.part`);
    await pool.query("insert into players (handle) values ('@late')");
    await close();
    const restored = await openEmbedded(`${DATA_DIR}/restored`);
    expect((await restored.pool.query(players)).rows).toEqual(before);
    await restored.close();
    await city.remove();
  },
);

test('keeps the last backup of each day for a week', () => {
  const hours = Array.from({ length: 24 * 12 }, (_, hour) =>
    new Date(Date.UTC(2026, 0, 1, hour)).toISOString().slice(0, 13),
  );
  const deleted = new Set(expired(hours));
  const remaining = hours.filter((hour) => !deleted.has(hour));
  expect(remaining.slice(0, -24)).toEqual(
    [5, 6, 7, 8, 9, 10, 11].map((day) => `2026-01-${String(day).padStart(2, '0')}T23`),
  );
  expect(remaining.slice(-24)).toEqual(hours.slice(-24));
});

test("repeated failed migrations don't evict the older backups", () => {
  const hours = ['08-00', '09-00', '10-00'].map((time) => `2026-01-31T${time}`);
  const starts = Array.from({ length: 40 }, (_, minute) => `2026-01-31T11-${10 + minute}`);
  expect(expired([...hours, ...starts])).toEqual(starts.slice(0, -1));
});

test.each([
  [60, []],
  [40, ['03T08', '01T22']],
  [5, ['01T23', '03T09', '03T08', '01T22']],
])('keeps backups that fit in %i MB, from as many days as possible, and at least two', (room, deleted) => {
  const times = ['01T22', '01T23', '02T23', '03T08', '03T09', '03T10'];
  const sizes = new Map(times.map((time) => [`2026-01-${time}`, 10]));
  expect(overQuota(sizes, room)).toEqual(deleted.map((time) => `2026-01-${time}`));
});
