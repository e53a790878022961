import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { afterAll, beforeEach, expect, test } from 'vitest';
import { DAY } from '../../records/time.ts';
import { readSettings } from '../../settings.ts';
import type { ServerContext } from '../define.ts';
import { writeNew } from '../pictures/files.ts';
import { testCity } from '../testing/city.ts';
import { buckets, deleteDiscardedWorks, unnamedCharts, unseenPictures } from './buckets.ts';

const city = testCity();
const dataDir = fs.mkdtempSync(path.join(os.tmpdir(), 'pictures-'));
afterAll(() => fs.rmSync(dataDir, { recursive: true }));
/** The city was founded two weeks ago. */
beforeEach(async () => {
  await city.atomic(
    (call) => call.all`update steps set done_at = ${new Date(call.now.getTime() - 14 * DAY)}`,
  );
});

test("a truncated upload doesn't block its name", async () => {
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
const context = { settings: { ...page, ...server, dataDir }, atomic: city.atomic } as ServerContext;

test('deletes drawings after an hour, unless a call uses them', async () => {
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
  await unnamedCharts.runWithContext(context);
  expect(fs.readdirSync(drawings).sort()).toEqual(['called.jpg', 'new.jpg']);
});

test('deletes pictures unused for days, but not those of an earlier city', async () => {
  const logos = `${dataDir}/pictures/clanlogos/c/anna`;
  const days = { new: 8, worn: 10, dropped: 10, 'another-city': 15 };
  for (const [name, old] of Object.entries(days)) {
    const at = new Date(Date.now() - old * DAY);
    await writeNew(`${logos}/${name}.webp`, name);
    fs.utimesSync(`${logos}/${name}.webp`, at, at);
  }
  await city.atomic(
    (call) =>
      call.all`insert into clans (name, tag, logo) values ('Ovens', 'OV', '{"img": "c/anna/worn.webp"}')`,
  );
  await unseenPictures.runWithContext(context);
  expect(fs.readdirSync(logos).sort()).toEqual(['another-city.webp', 'new.webp', 'worn.webp']);
  // A restored backup may refer to the picture again.
  await city.atomic((call) => call.all`update clans set logo = '{}' where tag = 'OV'`);
  await unseenPictures.runWithContext(context);
  expect(fs.existsSync(`${logos}/worn.webp`)).toBe(true);
});

test('keeps pictures of the NFT Studio, even of deleted drafts that may still be paid for', async () => {
  const works = `${dataDir}/pictures/creations`;
  const before = new Date(Date.now() - 10 * DAY);
  const [anna] = await city.players('@Anna');
  for (const name of ['draft', 'dropped', 'paid']) {
    for (const part of ['data', 'thumb']) {
      await writeNew(`${works}/${name}-${part}.png`, name);
      fs.utimesSync(`${works}/${name}-${part}.png`, before, before);
    }
    await city.atomic(async (call) => {
      const dropped = name === 'draft' ? null : call.now;
      const created = await call.one<{ id: number }>`insert into nft_works
        (creator, name, kind, use, supply, data, thumb, made_at, dropped_at) values (${anna.id}, ${name}, 'image', 'art', 1,
          ${`${name}-data.png`}, ${`${name}-thumb.png`}, ${call.now}, ${dropped}) returning id`;
      const payment = {
        ref: name,
        player: anna.id,
        kind: 'nftmint',
        code: String(created?.id),
        payee: '',
        korl: 1,
      };
      if (name === 'paid') await call.insert('payments', [{ ...payment, dollars: 1, made_at: call.now }]);
    });
  }
  await unseenPictures.runWithContext(context);
  expect(fs.readdirSync(works).sort()).toEqual([
    'draft-data.png',
    'draft-thumb.png',
    'paid-data.png',
    'paid-thumb.png',
  ]);
});

test('deletes discarded drafts after a week, unless something still refers to them', async () => {
  const [anna] = await city.players('@Anna');
  const draft = { creator: anna.id, kind: 'nft', name: 'Ducks', data: {}, card: {} };
  const names = ['kept', 'gone', 'just gone', 'minted', 'entered', 'listed'];
  const left = await city.atomic(async (call) => {
    const ago = (days: number) => new Date(call.now.getTime() - days * DAY);
    const deletedAt = (name: string) => (name === 'kept' ? null : ago(name === 'just gone' ? 6 : 8));
    const works = names.map((picture) => ({
      ...draft,
      picture,
      made_at: ago(9),
      deleted_at: deletedAt(picture),
    }));
    await call.insert('creations', works);
    const rows = await call.all<{ id: number; picture: string }>`select id, picture from creations
      where creator = ${anna.id}`;
    const idOf = (name: string) => rows.find(({ picture }) => picture === name)?.id;
    await call.insert('creation_mints', [{ token: 999, creation: idOf('minted'), maker: '0x1' }]);
    const entry = { player: anna.id, work: idOf('entered'), name: '', picture: '', entered_at: call.now };
    await call.insert('contest_entries', [{ ...entry, week: '2026-01-05' }]);
    const meme = { work: idOf('listed'), maker: anna.id, ticker: 'DUCKS', picture: 'old', listed_at: ago(9) };
    await call.insert('memes', [{ ...meme, gone_at: ago(8) }]);
    await deleteDiscardedWorks(call);
    return call.all<{
      picture: string;
    }>`select picture from creations where creator = ${anna.id} order by id`;
  });
  expect(left.map(({ picture }) => picture)).toEqual(['kept', 'just gone', 'minted', 'entered']);
});

test('checks all references to a work before deleting it', async () => {
  const requested: string[] = [];
  const call = { now: new Date(), all: async (sql: readonly string[]) => void requested.push(sql.join('')) };
  await deleteDiscardedWorks(call as never);
  for (const works of ['creations', 'nft_works']) {
    const rows = await city.atomic(
      (real) => real.all<{ name: string }>`select conrelid::regclass::text as name from pg_constraint
        where contype = 'f' and confrelid = ${works}::regclass`,
    );
    const sql = requested.find((text) => text.startsWith(`delete from ${works} `)) ?? '';
    expect(rows.length).toBeGreaterThan(2);
    expect(rows.filter(({ name }) => !sql.includes(`from ${name} where work = ${works}.id`))).toEqual([]);
  }
});

test('checks all columns that name pictures before deleting any', async () => {
  const requested: string[] = [];
  const call = { all: async (sql: readonly string[]) => void requested.push(sql.join('')) };
  for (const { shown } of buckets.values()) await shown(call as never);
  const columns = await city.atomic(
    (call) => call.all<{ table: string; column: string }>`select table_name as table, column_name as column
      from information_schema.columns where table_schema = 'public' and data_type in ('text', 'jsonb', 'ARRAY')
        and column_name ~ '(picture|image|img|thumb|logo|photo|drawing|cover)'`,
  );
  expect(columns.length).toBeGreaterThan(4);
  const isAsked = ({ table, column }: (typeof columns)[0]) =>
    requested.some((sql) => sql.includes(column) && new RegExp(`from ${table}\\b`).test(sql));
  expect(columns.filter((column) => !isAsked(column))).toEqual([]);
});
