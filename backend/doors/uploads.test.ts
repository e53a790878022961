import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { afterAll, beforeEach, expect, test } from 'vitest';
import { DAY } from '../../records/time.ts';
import { readSettings } from '../../settings.ts';
import type { Errand } from '../define.ts';
import { writeNew } from '../pictures/files.ts';
import { testCity } from '../testing/city.ts';
import { buckets, unnamedCharts, unseenPictures } from './buckets.ts';

const city = testCity();
const dataDir = fs.mkdtempSync(path.join(os.tmpdir(), 'pictures-'));
afterAll(() => fs.rmSync(dataDir, { recursive: true }));
/** The city was founded two days ago. */
beforeEach(async () => {
  await city.atomic((call) => call.all`update steps set done_at = ${new Date(call.now.getTime() - 2 * DAY)}`);
});

test('a picture that was cut off leaves its name to the next try', async () => {
  const file = `${dataDir}/calls/one.png`;
  function* half() {
    yield 'half';
    throw new Error('no space left');
  }
  await expect(writeNew(file, half())).rejects.toThrow('no space left');
  await writeNew(file, 'whole');
  await expect(writeNew(file, 'another')).rejects.toThrow('name_taken');
  expect(fs.readFileSync(file, 'utf8')).toBe('whole');
});

const { page, server } = readSettings({});
const errand = { settings: { ...page, ...server, dataDir }, atomic: city.atomic } as Errand;

test('a drawing goes within an hour unless a call has named it', async () => {
  const drawings = `${dataDir}/pictures/charts/calls`;
  const before = new Date(Date.now() - 61 * 60_000);
  for (const name of ['called', 'forgotten', 'new']) {
    await writeNew(`${drawings}/${name}.jpg`, name);
    const at = name === 'new' ? new Date() : before;
    fs.utimesSync(`${drawings}/${name}.jpg`, at, at);
  }
  const [anna] = await city.players('@Anna');
  await city.atomic(
    (call) => call.all`insert into price_calls (player, at, symbol, direction, target, picture)
      values (${anna.id}, ${call.now}, 'AVAX', 'bull', 30, 'calls/called.jpg')`,
  );
  await unnamedCharts.go(errand);
  expect(fs.readdirSync(drawings).sort()).toEqual(['called.jpg', 'new.jpg']);
});

test('pictures that nobody sees go after a day, but never those of a city that was here before', async () => {
  const logos = `${dataDir}/pictures/clanlogos/c/anna`;
  const days = { new: 0, worn: 1.1, dropped: 1.1, 'another-city': 7 };
  for (const [name, old] of Object.entries(days)) {
    const at = new Date(Date.now() - old * DAY);
    await writeNew(`${logos}/${name}.webp`, name);
    fs.utimesSync(`${logos}/${name}.webp`, at, at);
  }
  await city.atomic(
    (call) =>
      call.all`insert into clans (name, tag, logo) values ('Ovens', 'OV', '{"img": "c/anna/worn.webp"}')`,
  );
  await unseenPictures.go(errand);
  expect(fs.readdirSync(logos).sort()).toEqual(['another-city.webp', 'new.webp', 'worn.webp']);
});

test('pictures of the NFT Studio stay, as do those of a draft that was thrown away and may still be paid for', async () => {
  const works = `${dataDir}/pictures/creations`;
  const yesterday = new Date(Date.now() - 25 * 3_600_000);
  const [anna] = await city.players('@Anna');
  for (const name of ['draft', 'dropped', 'paid']) {
    for (const part of ['data', 'thumb']) {
      await writeNew(`${works}/${name}-${part}.png`, name);
      fs.utimesSync(`${works}/${name}-${part}.png`, yesterday, yesterday);
    }
    await city.atomic(async (call) => {
      const dropped = name === 'draft' ? null : call.now;
      const made = await call.one<{ id: number }>`insert into nft_works
        (creator, name, kind, use, supply, data, thumb, made_at, dropped_at) values (${anna.id}, ${name}, 'image', 'art', 1,
          ${`${name}-data.png`}, ${`${name}-thumb.png`}, ${call.now}, ${dropped}) returning id`;
      const payment = {
        ref: name,
        player: anna.id,
        kind: 'nftmint',
        code: String(made?.id),
        payee: '',
        korl: 1,
      };
      if (name === 'paid') await call.fill('payments', [{ ...payment, dollars: 1, made_at: call.now }]);
    });
  }
  await unseenPictures.go(errand);
  expect(fs.readdirSync(works).sort()).toEqual([
    'draft-data.png',
    'draft-thumb.png',
    'paid-data.png',
    'paid-thumb.png',
  ]);
});

test('every column that names a picture is asked before pictures go', async () => {
  const asked: string[] = [];
  const call = { all: async (sql: readonly string[]) => void asked.push(sql.join('')) };
  for (const { shown } of buckets.values()) await shown(call as never);
  const columns = await city.atomic(
    (call) => call.all<{ table: string; column: string }>`select table_name as table, column_name as column
      from information_schema.columns where table_schema = 'public' and data_type in ('text', 'jsonb', 'ARRAY')
        and column_name ~ '(picture|image|img|thumb|logo|photo|drawing|cover)'`,
  );
  expect(columns.length).toBeGreaterThan(4);
  const isAsked = ({ table, column }: (typeof columns)[0]) =>
    asked.some((sql) => sql.includes(column) && new RegExp(`from ${table}\\b`).test(sql));
  expect(columns.filter((column) => !isAsked(column))).toEqual([]);
});
