import fs from 'node:fs';
import { expect, test } from 'vitest';

const folder = 'page/look';

/** Leaves out the older trading games, whose styles are loaded later and extend the others. */
const sheets = fs
  .readdirSync(folder, { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.css') && !file.startsWith('trading'))
  .map((file) => ({ file, text: fs.readFileSync(`${folder}/${file}`, 'utf8') }));

/** If two features used the same class name, the styles of one would change the other. */
test('a part is described in one style sheet', () => {
  const parts = sheets.flatMap(({ text }) => [...new Set(text.match(/^\.[\w-]+(?= \{)/gm))]);
  expect(parts.length).toBeGreaterThan(100);
  expect(parts.filter((name, index) => parts.indexOf(name) !== index)).toEqual([]);
});

/** Alone, `.away` or `.locked b` would also match `.hwords.away` in another area. Classes in parts.css are shared. */
test('states styled for all parts are used by a single area', () => {
  const areas = sheets
    .filter(({ file }) => file !== 'parts.css')
    .map(({ file, text }) => ({ area: file.split('/')[0], text }));
  const states = areas.flatMap(({ area, text }) =>
    Array.from(text.matchAll(/(?<=(?:\.[\w-]+|&)\.)[a-z]+(?![\w-])/g), ([name]) => ({ area, name })),
  );
  const isElsewhere = (name: string, area?: string) =>
    states.some((state) => state.name === name && state.area !== area);
  const shared = areas.flatMap(({ area, text }) =>
    (text.match(/(?<=^\.)[a-z]+(?=[^.#\n]* \{$)/gm) ?? []).filter((name) => isElsewhere(name, area)),
  );
  expect(shared).toEqual([]);
});

test.each([
  // Safari keeps applying these styles after the content has changed.
  [
    'whether something inside is empty, or counts by what is inside',
    /^.*(?::has\([^{\n]*:empty|\(\d of [^{\n]*:has\().*$/gm,
  ],
  // Texts are different in other languages.
  ['the text of an element', /^.*\[(?:title|aria-label|placeholder|alt)[*^$~|]?=.*$/gm],
])('no style depends on %s', (_, wrong) => {
  const sheets = fs
    .readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.css'))
    .map((file) => fs.readFileSync(`${folder}/${file}`, 'utf8'));
  expect(sheets.flatMap((text) => text.match(wrong) ?? [])).toEqual([]);
});
