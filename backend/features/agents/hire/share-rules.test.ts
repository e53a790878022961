import { expect, test } from 'vitest';
import { exchangeRules } from '../../../../records/agents/zezo-exchange.ts';
import { testCity } from '../../../testing/city.ts';
import { countersOf } from '../zezo-exchange/shares.ts';
import { shareRules } from './share-rules.ts';

const city = testCity();

test('the promised price for returning a share includes the fee', async () => {
  await city.atomic(async (call) => {
    const { notes } = await shareRules({ call, input: { budget: '5000', temper: 'Careful' } });
    const [, percent] = /"floor":"(\d+) %/.exec(JSON.stringify(notes)) ?? [];
    const promised = Number(percent) / 100;
    const [{ asks, gives } = { asks: 0, gives: 0 }] = await countersOf(call);
    expect(promised).toBeGreaterThan(0.5);
    expect(promised * asks).toBeLessThanOrEqual(gives * (1 - exchangeRules.fee));
  });
});
