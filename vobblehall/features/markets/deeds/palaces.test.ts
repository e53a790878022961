import { expect, test } from 'vitest';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { install } from './palaces.ts';

test('the menu, which adds the mark to the title, calls palaces limited once', () => {
  install();
  const { title, mark } = CG_IT.palace ?? {};
  expect(`${title} · ${mark}`.match(/LIMITED/g)).toHaveLength(1);
});
