import fs from 'node:fs';
import { expect, test } from 'vitest';

const folder = 'page/look';

/** Where two features have had the same idea for a name, each gets the size and place of the other's part. */
test('a part is described in one style sheet', () => {
  // Those of the older trading games are fetched later, and add to what is there.
  const sheets = fs
    .readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.css') && !file.startsWith('trading'));
  const parts = sheets.flatMap((file) => {
    const names = fs.readFileSync(`${folder}/${file}`, 'utf8').matchAll(/^\.[\w-]+(?= \{)/gm);
    return [...new Set([...names].map(String))];
  });
  expect(parts.length).toBeGreaterThan(100);
  expect(parts.filter((name, index) => parts.indexOf(name) !== index)).toEqual([]);
});

test.each([
  // Safari goes on applying these when what they ask for has changed.
  [
    'whether something inside is empty, or counts by what is inside',
    /^.*(?::has\([^{\n]*:empty|\(\d of [^{\n]*:has\().*$/gm,
  ],
  // It says something else in other languages.
  ['what an element says', /^.*\[(?:title|aria-label|placeholder|alt)[*^$~|]?=.*$/gm],
])('no style asks %s', (_, wrong) => {
  const sheets = fs
    .readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.css'))
    .map((file) => fs.readFileSync(`${folder}/${file}`, 'utf8'));
  expect(sheets.flatMap((text) => text.match(wrong) ?? [])).toEqual([]);
});
