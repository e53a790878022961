import { expect, test } from 'vitest';
import { isTaxDue } from './tax.ts';

test.each([
  ['a page that was open overnight offers the tax of the new day', 50, -1, true],
  ['players who were paid today wait', 50, 1, false],
  ['a city without tax never offers any', 0, -1, false],
])('%s', (_, tax, hours, due) => {
  expect(isTaxDue({ tax, tax_next: new Date(Date.now() + hours * 3_600_000).toISOString() })).toBe(due);
});
