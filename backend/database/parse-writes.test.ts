import { expect, test } from 'vitest';
import { parseWrites } from './parse-writes.ts';

test.each([
  ['update plots set item = null, upg = least(1, 2) where x = 1', ['plots.item', 'plots.upg']],
  ['update plots plot set item = null', ['plots.item']],
  ['update plots as plot\n set item = null', ['plots.item']],
  ['update plots set (item, upg) = (select 1, 2)', ['plots']],
  ['insert into plots select 1 on conflict do update set x = 2', ['plots']],
  ['with gone as (delete from plots returning x) update players set x = 1', ['plots', 'players.x']],
  ['select from jobs for update skip locked', []],
])('"%s" writes to %j', (sql, writes) => {
  expect(parseWrites(sql)).toEqual(writes);
});
