import fs from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';

const ROOMS = [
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

/** An import, and which two files or folders of one folder it ties. */
interface Tie {
  file: string;
  above: string;
  below: string;
}

/** Tests may look wherever they like. */
function filesOf(room: string) {
  const files = fs.readdirSync(room, { recursive: true, encoding: 'utf8' });
  return files.filter((file) => /(?<!\.test)\.[jt]s$/.test(file)).map((file) => path.join(room, file));
}

function tiesOf(file: string): Tie[] {
  const from = file.split(path.sep);
  return [...fs.readFileSync(file, 'utf8').matchAll(/\b(?:from |import\()'(\.[^']+)'/g)].map(
    ([, address = '']) => {
      const to = path.join(file, '..', address).split(path.sep);
      const parts = from.findIndex((part, index) => part !== to[index]) + 1;
      return { file, above: from.slice(0, parts).join('/'), below: to.slice(0, parts).join('/') };
    },
  );
}

/** What is left once everything has gone that imports nothing more, or that nobody imports. */
function circles(ties: Tie[]): Tie[] {
  const above = new Set(ties.map((tie) => tie.above));
  const below = new Set(ties.map((tie) => tie.below));
  const left = ties.filter((tie) => above.has(tie.below) && below.has(tie.above));
  return left.length < ties.length ? circles(left) : left;
}

test('in every folder, files and folders import each other one way only', () => {
  expect(circles(ROOMS.flatMap(filesOf).flatMap(tiesOf))).toEqual([]);
});

test("the page takes nothing but types from the server's code", () => {
  const server = /^import (?!type )[^;]*? from '(?:\.\.\/)+backend\/.*$/gm;
  const taken = ['vobblehall', 'assets', 'page', 'rampway', 'records'].flatMap(filesOf).flatMap((file) => {
    return fs.readFileSync(file, 'utf8').match(server) ?? [];
  });
  expect(taken).toEqual([]);
});
