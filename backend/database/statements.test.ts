import fs from 'node:fs';
import { expect, test } from 'vitest';
import { parseAst } from 'vitest/node';
import { copyOfTheCity } from '../testing/founded-city.ts';

interface SyntaxNode {
  type?: string;
  start?: number;
  tag?: { property?: { name?: string } };
  quasi?: { quasis: { value: { cooked: string } }[] };
}

/** The SQL of all `call.all` and `call.one` templates. */
function statementsIn(part: SyntaxNode): { sql: string; start: number }[] {
  const { type, tag, quasi, start = 0 } = part;
  const inner = Object.values(part).flatMap((value) =>
    value && typeof value === 'object' ? statementsIn(value) : [],
  );
  if (type !== 'TaggedTemplateExpression' || !/^(all|one)$/.test(tag?.property?.name ?? '')) return inner;
  const pieces = quasi?.quasis.map(({ value }) => value.cooked) ?? [];
  return [{ sql: pieces.reduce((before, after, index) => `${before}$${index}${after}`), start }, ...inner];
}

test('every SQL statement in the code is valid', async () => {
  const city = await copyOfTheCity();
  const database = await city.open(1);
  const files = fs.readdirSync('backend', { recursive: true, encoding: 'utf8' });
  const wrong: string[] = [];
  let count = 0;
  for (const file of files.filter((name) => /(?<!\.test)\.ts$/.test(name) && !name.startsWith('testing'))) {
    const program = fs.readFileSync(`backend/${file}`, 'utf8');
    for (const { sql, start } of statementsIn(parseAst(program, { lang: 'ts' }) as SyntaxNode)) {
      count++;
      const line = program.slice(0, start).split('\n').length;
      await database.pool
        .query(`prepare asked as ${sql}; deallocate asked`)
        .catch(({ message }) => wrong.push(`backend/${file}:${line}: ${message}`));
    }
  }
  await database.close();
  await city.remove();
  expect(wrong).toEqual([]);
  expect(count).toBeGreaterThan(1000);
});
