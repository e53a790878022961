import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { readSettings } from '../../settings.ts';
import type { Errand } from '../define.ts';
import { writeNew } from '../pictures/files.ts';
import { testCity } from '../testing/city.ts';
import { unnamedCharts, unseenPictures } from './buckets.ts';

const city = testCity();
const dataDir = fs.mkdtempSync(path.join(os.tmpdir(), 'pictures-'));
afterAll(() => fs.rmSync(dataDir, { recursive: true }));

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
    if (name !== 'new') fs.utimesSync(`${drawings}/${name}.jpg`, before, before);
  }
  const [anna] = await city.players('@Anna');
  await city.atomic(
    (call) => call.all`insert into price_calls (player, at, symbol, direction, target, picture)
      values (${anna.id}, ${call.now}, 'AVAX', 'bull', 30, 'calls/called.jpg')`,
  );
  await unnamedCharts.go(errand);
  expect(fs.readdirSync(drawings).sort()).toEqual(['called.jpg', 'new.jpg']);
});

test('pictures that nobody sees go after a day', async () => {
  const logos = `${dataDir}/pictures/clanlogos/c/anna`;
  const yesterday = new Date(Date.now() - 25 * 3_600_000);
  for (const name of ['worn', 'dropped', 'new']) {
    await writeNew(`${logos}/${name}.webp`, name);
    if (name !== 'new') fs.utimesSync(`${logos}/${name}.webp`, yesterday, yesterday);
  }
  await city.atomic(
    (call) =>
      call.all`insert into clans (name, tag, logo) values ('Ovens', 'OV', '{"img": "c/anna/worn.webp"}')`,
  );
  await unseenPictures.go(errand);
  expect(fs.readdirSync(logos).sort()).toEqual(['new.webp', 'worn.webp']);
});
