import { expect, test } from 'vitest';
import type { MeRecord } from '../../../../records/city.ts';
import { ZEZO } from '../../../map/state.ts';
import { petBonus } from './pets-screen.ts';

test('pets promise no bonus to players without rent', () => {
  const fox = { bonus: 0.03 } as Parameters<typeof petBonus>[0];
  const adds = [0, 500].map((rent) => {
    ZEZO.me = { rent } as MeRecord;
    return petBonus(fox, []);
  });
  expect(adds).toEqual([0, 0.03]);
});
