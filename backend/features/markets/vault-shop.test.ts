import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { testPayer } from '../../testing/payments.ts';

const city = testCity();
const payer = testPayer(city);
const diamond = { p_kind: 'vault', p_code: 'vx_diamond' };
let anna: Caller;
let ben: Caller;
let cem: Caller;

beforeEach(async () => {
  [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
});

/** Sells this many diamonds to Cem. */
function sold(count: number) {
  const pieces = Array.from({ length: count }, () => ({ code: 'vx_diamond', owner: cem.id }));
  return city.atomic((call) => call.insert('furniture', pieces));
}

async function diamondFor(player: Caller) {
  return (await player.empire_vault()).items.find(({ code }) => code === 'vx_diamond');
}

test('one of two players gets the last item, and a late payment is refunded', async () => {
  await sold(9);
  const slow = await anna.empire_korl_intent(diamond);
  expect(slow.amount).toBe(String((await diamondFor(anna))?.korl));
  await expect(ben.empire_korl_intent(diamond)).rejects.toThrow('listing_busy');
  city.wait(0.2);
  const quick = await ben.empire_korl_intent(diamond);
  expect(await payer.claim({ ref: quick.ref, tx: await payer.pay(quick) })).toMatchObject({ ok: true });
  expect(await payer.claim({ ref: slow.ref, tx: await payer.pay(slow) })).toMatchObject({ late: true });
  const refunds = await city.atomic(
    (call) => call.all`select player, reason, refunds.amount = payments.korl as whole
      from refunds join payments on payments.ref = refunds.ref`,
  );
  expect(refunds).toEqual([{ player: anna.id, reason: 'listing_gone', whole: true }]);
  expect(await diamondFor(ben)).toMatchObject({ supply: 10, made: 10, mine: 1 });
  expect(await diamondFor(anna)).toMatchObject({ made: 10, mine: 0 });
  expect((await ben.empire_storage({ p_handle: '' })).items).toMatchObject([
    { code: 'vx_diamond', free: true },
  ]);
  await expect(anna.empire_korl_intent(diamond)).rejects.toThrow('listing_gone');
});

test("players with a full storage can't buy", async () => {
  const pieces = Array.from({ length: 200 }, () => ({ code: 'vx_duck', owner: anna.id }));
  await city.atomic((call) => call.insert('furniture', pieces));
  await expect(anna.empire_korl_intent(diamond)).rejects.toThrow('too_many');
});
