import { expect, test } from 'vitest';
import { FIRST_RENT } from '../../../records/players/profiles.ts';
import type { Player } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { recordDeal, recordFavours } from './favours.ts';

const city = testCity();

function give(from: Caller, to: Caller | 'neighbour', coins: number, work: typeof recordDeal = recordDeal) {
  return city.atomic(async (call) => {
    const players = await call.all<Player>`select * from players
      where id = ${from.id} or ${to === 'neighbour'} and is_neighbour or id = ${to === 'neighbour' ? '' : to.id}
      order by id = ${from.id} desc limit 2`;
    const [giver, taker] = players as [Player, Player];
    await work(call, { player: giver, gain: -coins }, { player: taker, gain: coins });
  });
}

/** Adds past rents, which allow a player to give coins away. */
function earn(player: Caller, coins: number) {
  const earned = FIRST_RENT + coins;
  return city.atomic((call) => call.all`update players set earned = ${earned} where id = ${player.id}`);
}

test("gifts are limited to the giver's rent, and to three days' worth for the receiver", async () => {
  const [anna, ben, carl] = await city.players('@Anna', '@Ben', '@Carl');
  await expect(give(anna, ben, 1)).rejects.toThrow('gives_too_much');
  await earn(anna, 15_001);
  await earn(carl, 20_000);
  await give(anna, ben, 14_900);
  await expect(give(anna, ben, 102)).rejects.toThrow('gives_too_much');
  await expect(give(carl, ben, 101)).rejects.toThrow(/^other_gets_too_much$/);
  await give(carl, ben, 100);
  city.wait(24);
  await expect(give(carl, ben, 501)).rejects.toThrow('other_gets_too_much');
  await give(carl, ben, 500);
  // Repayments are never refused, and make room for new favours.
  await give(ben, anna, 10_000, recordFavours);
  await give(carl, ben, 10_000);
});

test("paying an AI player too much doesn't count as a gift", async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await give(anna, 'neighbour', 100_000);
  await earn(anna, 15_000);
  await give(anna, ben, 15_000);
});

const returningCoins = {
  loan: (lender: Caller, borrower: Caller) =>
    city.atomic((call) =>
      call.insert('loans', [
        {
          ...{ lender: lender.id, borrower: borrower.id, amount: 10_000, interest_bps: 0 },
          ...{ term_days: 3, status: 'active', owed: 0 },
        },
      ]),
    ),
  part: (partner: Caller, owner: Caller) =>
    city.atomic(async (call) => {
      const shop = { x: 40, y: 40, item: 'lemonade', building: -1 };
      await call.all`delete from plots where x = 40 and y = 40`;
      await call.insert('plots', [{ ...shop, owner: owner.id, land: 9_000, paid: 2_000 }]);
      const part = { building: -1, player: partner.id, pct: 10, price: 10_000 };
      await call.insert('partners', [{ ...part, since: call.now, earned: 0 }]);
    }),
};

test.each(Object.values(returningCoins))("coins that return anyway don't allow more gifts", async (pass) => {
  const [anna, ben, carl] = await city.players('@Anna', '@Ben', '@Carl');
  await earn(anna, 15_000);
  await give(anna, ben, 10_000);
  await pass(anna, ben);
  await expect(give(ben, anna, 1)).rejects.toThrow('gives_too_much');
  for (const rich of [ben, carl]) await earn(rich, 100_000);
  await give(ben, anna, 5_000);
  await expect(give(carl, anna, 10_001)).rejects.toThrow('other_gets_too_much');
  await give(carl, anna, 10_000);
});
