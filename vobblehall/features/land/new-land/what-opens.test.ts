import { expect, test } from 'vitest';
import type { MeRecord } from '../../../../records/city.ts';
import { MAX_LEVEL } from '../../../../records/empire.ts';
import { ZEZO } from '../../../map/state.ts';
import { whatOpensLand } from './what-opens.ts';

test.each(['max_tiles', 'area_limit'])('never suggests a level above the highest one: %s', (refusal) => {
  for (let level = 1; level <= MAX_LEVEL; level++) {
    ZEZO.me = { level, max_tiles: 225 } as MeRecord;
    const [, opens = 0] = /Level (\d+)/.exec(whatOpensLand(refusal)) ?? [];
    expect(Number(opens)).toBeLessThanOrEqual(MAX_LEVEL);
  }
});
