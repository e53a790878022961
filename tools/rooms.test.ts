import fs from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';

const FOLDERS = [
  'art',
  'assets',
  'backend',
  'contracts',
  'gallery',
  'page',
  'rampway',
  'records',
  'tests',
  'tools',
  'vobblehall',
];

/** An import, and the two files or folders of one folder that it connects. */
interface ImportLink {
  file: string;
  above: string;
  below: string;
}

/** Leaves out tests, which may import anything. */
function filesOf(folder: string) {
  const files = fs.readdirSync(folder, { recursive: true, encoding: 'utf8' });
  return files.filter((file) => /(?<!\.test)\.[jt]s$/.test(file)).map((file) => path.join(folder, file));
}

function tiesOf(file: string): ImportLink[] {
  const from = file.split(path.sep);
  return [...fs.readFileSync(file, 'utf8').matchAll(/\b(?:from |import\()'(\.[^']+)'/g)].map(
    ([, address = '']) => {
      const to = path.join(file, '..', address).split(path.sep);
      const parts = from.findIndex((part, index) => part !== to[index]) + 1;
      return { file, above: from.slice(0, parts).join('/'), below: to.slice(0, parts).join('/') };
    },
  );
}

/** Removes imports that can't be part of a cycle, until none is left. */
function circles(ties: ImportLink[]): ImportLink[] {
  const above = new Set(ties.map((tie) => tie.above));
  const below = new Set(ties.map((tie) => tie.below));
  const left = ties.filter((tie) => above.has(tie.below) && below.has(tie.above));
  return left.length < ties.length ? circles(left) : left;
}

/** Picks the direction with the fewest imports in each cycle, which is most likely the new one. */
function wrongWay(ties: ImportLink[]): ImportLink[] {
  const left = circles(ties);
  if (!left.length) return [];
  const alike = new Map<string, ImportLink[]>();
  for (const tie of left) {
    const pair = `${tie.above} ${tie.below}`;
    alike.set(pair, [...(alike.get(pair) ?? []), tie]);
  }
  const [rarest = []] = [...alike.values()].sort((a, b) => a.length - b.length);
  const others = left.filter((tie) => !rarest.includes(tie));
  const further = wrongWay(others);
  // Skips imports that only connect two cycles.
  const straight = others.filter((tie) => !further.includes(tie));
  return circles([...straight, ...rarest]).length ? [...rarest, ...further] : further;
}

test("files and folders in the same folder don't import each other in circles", () => {
  const wrong = wrongWay(FOLDERS.flatMap(filesOf).flatMap(tiesOf));
  expect(wrong.map(({ file, below }) => `${file} imports from ${below}`)).toEqual([]);
});

test("the page only imports types from the server's code", () => {
  const server = /^import (?!type )[^;]*? from '(?:\.\.\/)+backend\/.*$/gm;
  const imports = ['vobblehall', 'assets', 'page', 'rampway', 'records'].flatMap(filesOf).flatMap((file) => {
    return fs.readFileSync(file, 'utf8').match(server) ?? [];
  });
  expect(imports).toEqual([]);
});

test('only code that pays out rent changes the owners of plots', () => {
  const allowedFiles = ['backend/city/markets/property.ts', 'backend/city/plots/take-down.ts'];
  const others = filesOf('backend').filter(
    (file) => !allowedFiles.includes(file) && !file.includes('testing'),
  );
  const changesOwner = /delete from plots|update plots set (?:(?!where)[^`])*\bowner = /;
  const wrong = others.filter((file) => changesOwner.test(fs.readFileSync(file, 'utf8')));
  expect(wrong).toEqual([]);
});
