import { describe, expect, test } from 'vitest';
import { testCity } from '../testing/city.ts';
import { enrich } from '../testing/land.ts';
import { settleWhatKorlCounts } from './worths.ts';

const bought: [table: string, thing: object][] = [
  ['far_places', { map: 'neon', slot: 1, code: 'ntower', worth: 375_000, at: new Date() }],
  ['village_homes', { id: 1, value: 375_000 }],
  ['lake_lots', { id: 1, land: 0, spent: 375_000, in_korl: 375_000, changed_at: new Date() }],
  ['parks', { fee: 0, day: '{}', built: 375_000, in_korl: 375_000, till_at: new Date() }],
];

describe.each([
  { isPlayMoney: true, added: 18_750 },
  { isPlayMoney: false, added: 375_000 },
])('where $KORL is play money: $isPlayMoney', ({ isPlayMoney, added }) => {
  const city = testCity({ isPlayMoney });

  test.each(bought)(
    'what it has bought among %s adds as much to an empire as it counts',
    async (table, thing) => {
      const [anna] = await city.players('@Anna');
      await city.atomic(settleWhatKorlCounts);
      await enrich(city, anna, 100_000);
      await city.atomic((call) => call.fill(table, [{ ...thing, owner: anna.id }]));
      expect((await anna.empire_me()).value).toBe(100_000 + added);
    },
  );
});
