import { expect, test } from 'vitest';
import type { DeskAccount } from '../../../../records/trading/desk.ts';
import { testCity } from '../../../testing/city.ts';
import { rowsOf } from '../../../testing/desk.ts';

const city = testCity();
city.settings.vobbleOff = false;

test('players and guests trade all that the desk has, and nothing beyond their points', async () => {
  const [anna] = await city.players('@Anna');
  const guest = { p_handle: '@Gast', p_device: 'phone' };
  const buy = { p_symbol: 'AVAX', p_action: 'buy', p_amount: 40_000 } as const;
  const { qty, price, pnl } = await anna.desk_trade(buy);
  expect([qty * price, pnl]).toEqual([expect.closeTo(40_000), null]);
  await anna.desk_trade({ ...buy, p_symbol: 'NVDA', p_action: 'short' });
  const half = await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'sell', p_qty: qty / 2 });
  expect(half).toMatchObject({ amount: expect.closeTo(20_000), pnl: expect.any(Number) });
  for (const [wrong, code] of [
    [{ ...buy, p_amount: 60_000 }, 'not_enough_cash'],
    [{ ...buy, p_amount: 99.99 }, 'min_order'],
    [{ ...buy, p_symbol: 'BTC' }, 'bad_symbol'],
    [{ ...buy, p_action: 'cover' }, 'no_position'],
    [{ ...buy, p_amount: -5 }, 'bad_amount'],
  ] as const)
    await expect(anna.desk_trade(wrong)).rejects.toThrow(code);

  await city.guest.desk_trade({ ...guest, ...buy });
  await expect(city.guest.desk_trade({ ...guest, ...buy, p_device: 'laptop' })).rejects.toThrow(
    'handle_taken',
  );
  expect(await rowsOf<DeskAccount>(city, 'desk_leaders')).toEqual([
    expect.objectContaining({
      handle_key: '@anna',
      fills: 3,
      cash: expect.closeTo(40_000 + (half.pnl ?? 0)),
    }),
    expect.objectContaining({ handle_key: '@gast', fills: 1, cash: 60_000 }),
  ]);
  expect(await rowsOf(city, 'desk_portfolio')).toHaveLength(3);
});

test('switched off, the desk refuses', async () => {
  const [anna] = await city.players('@Anna');
  city.settings.vobbleOff = true;
  const buy = anna.desk_trade({ p_symbol: 'AVAX', p_action: 'buy', p_amount: 40_000 });
  await expect(buy).rejects.toThrow('games_off');
  city.settings.vobbleOff = false;
});
