import fs from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';

const files = fs
  .readdirSync('vobblehall', { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
  .map((file) => ({ file, code: fs.readFileSync(path.join('vobblehall', file), 'utf8') }));

test('no list of features starts the same one twice', () => {
  const twice = files.flatMap(({ file, code }) => {
    const [, list = ''] = code.match(/(?:: Features = |startFeatures\()\{\n(.*?)\n *\}/s) ?? [];
    const started = [...list.matchAll(/(\w+),$/gm)].map(([, feature]) => feature);
    return started
      .filter((feature, index) => started.indexOf(feature) < index)
      .map((feature) => `${file}: ${feature}`);
  });
  expect(twice).toEqual([]);
});

test('every feature with an install function is used', () => {
  const used = files.flatMap(({ file, code }) =>
    [...code.matchAll(/(?:(?:\* as \w+|\{[^}]*\binstall\b[^}]*\}) from |import\()'(\.[^']+)'/g)].map(
      ([, address = '']) => path.join(file, '..', address),
    ),
  );
  const unused = files.filter(
    ({ file, code }) => /^export (?:async )?function install\(/m.test(code) && !used.includes(file),
  );
  expect(unused.map(({ file }) => file)).toEqual([]);
});
