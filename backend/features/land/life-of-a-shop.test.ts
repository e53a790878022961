import { expect, test } from 'vitest';
import { wagesFor } from '../../../records/leisure/jobs.ts';
import { playerOf } from '../../city/coins/debts.ts';
import { rentsOf } from '../../city/coins/rents.ts';
import { countedTills } from '../../city/coins/tills.ts';
import { empireOf } from '../../city/empire.ts';
import type { ServerContext } from '../../define.ts';
import { testCity } from '../../testing/city.ts';
import { found, makeEligible, traders } from '../../testing/clans.ts';
import { clearLand, enrich, give, giveShops, openBuildings, wrongBalances } from '../../testing/land.ts';
import { testPayer } from '../../testing/payments.ts';
import { damage, type Site } from '../building/mishaps.ts';
import { visitDebtors } from './bailiff.ts';

const city = testCity();
const bank = testPayer(city);
const shop = { p_x: 43, p_y: 42 };

test('all rent of a shop is paid once, to its owners at the time', async () => {
  await clearLand(city);
  const players = await traders(city, '@Anna', '@Ben', '@Cem', '@Dora', '@Eve');
  const [anna, ben, cem, dora, eve] = players;
  await makeEligible(city, ...players);
  for (const [index, player] of players.entries()) {
    await enrich(city, player, 3_000_000);
    await give(city, player, 200_000);
    const address = `0x${String(index + 1).repeat(40)}`;
    await city.atomic((call) =>
      call.insert('wallets', [{ player: player.id, address, is_korl: false, dollars: 0 }]),
    );
  }
  await city.atomic((call) => call.all`update players set earned = 10000000 where account is not null`);
  await giveShops(city, [anna], 'restaurant');
  await city.atomic((call) => call.insert('plots', [{ x: 40, y: 40, owner: eve.id, land: 1, paid: 1 }]));

  async function rents() {
    return city.atomic(async (call) => {
      const paid = await call.all<{ handle: string; coins: number }>`select handle, sum(delta)::int as coins
        from ledger join players on players.id = player where kind in ('rent', 'shared rent')
        group by handle order by handle`;
      const waiting = players.map(async ({ id }) => {
        const owner = await playerOf(call, id);
        return (await rentsOf(call, owner, await empireOf(call, owner))).businesses;
      });
      const tills = (await Promise.all(waiting)).flat();
      const all = [...paid.map(({ coins }) => coins), ...tills.map((till) => till.waiting)];
      return { paidTo: paid.map(({ handle }) => handle), all: all.reduce((sum, coins) => sum + coins, 0) };
    });
  }

  async function pay(intent: Parameters<typeof bank.pay>[0]) {
    expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
  }

  const life: Record<string, () => Promise<unknown>> = {
    async 'a partner joins'() {
      await anna.empire_partner_invite({ ...shop, p_handle: '@Ben', p_pct: 20, p_price: 10_000 });
      const [part] = await ben.empire_partners_me();
      await ben.empire_partner_answer({ p_id: part?.id ?? 0, p_accept: true });
    },
    async 'somebody works there'() {
      const { usual: p_wage } = wagesFor(await anna.empire_rate({ px: 43, py: 42 }));
      await anna.empire_wage_set({ ...shop, p_wage });
      await cem.empire_work({ ...shop, p_wage });
    },
    'its owner joins a clan': async () => anna.clan_join({ p_clan: await found(dora, 'OAK') }),
    async 'it is raised'() {
      await anna.empire_upgrade({ ...shop, p_upg: 2 });
      await openBuildings(city);
    },
    'it burns': () =>
      city.atomic(async (call) => {
        const site = await call.one<Site>`select * from plots where x = 43 and y = 42`;
        if (site) await damage(call, await playerOf(call, anna.id), site, 'fire');
      }),
    'it is repaired': () => anna.empire_repair(shop),
    async 'its owner falls into debt'() {
      const { balance } = await anna.empire_me();
      await city.atomic((call) => call.charge(anna.id, balance + 1, 'bank loan'));
    },
    async 'they have coins again'() {
      await visitDebtors(city);
      await give(city, anna, 50_000);
    },
    async 'the partner sells the part'() {
      const [part] = await ben.empire_partners_me();
      const p_id = part?.id ?? 0;
      await cem.empire_offer_make({ p_kind: 'share', p_id, p_currency: 'korl', p_price: 500 });
      const [bid] = (await ben.empire_offers_mine()).in;
      await ben.empire_offer_answer({ p_id: bid?.id ?? 0, p_accept: true });
      await pay(await cem.empire_korl_intent({ p_kind: 'offer', p_listing: bid?.id ?? 0 }));
    },
    async 'it is swapped for coins'() {
      const [p_give_plots, p_get_plots] = [[[43, 42]], []];
      const coins = { p_give_coins: 0, p_get_coins: 60_000 };
      await anna.empire_trade_offer({ p_to: '@Dora', p_give_plots, p_get_plots, ...coins });
      const [trade] = await dora.empire_trade_list();
      await dora.empire_trade_answer({ p_id: trade?.id ?? 0, p_accept: true });
    },
    async 'it is sold for $KORL'() {
      const { korl } = await dora.empire_sale_prices(shop);
      await dora.empire_list_sale2({ ...shop, p_korl: korl.least });
      const [listing] = (await dora.empire_me()).perks?.listings ?? [];
      await pay(await eve.empire_korl_intent({ p_kind: 'plot', p_listing: listing?.id ?? 0 }));
    },
    'it is moved': () => eve.empire_move({ ...shop, p_tx: 40, p_ty: 40 }),
    'the city buys it': () => eve.empire_sell_building({ p_x: 40, p_y: 40 }),
  };
  for (const [event, happens] of Object.entries(life)) {
    city.wait(10);
    await countedTills.runWithContext({ atomic: city.atomic } as ServerContext);
    const before = await rents();
    await happens();
    // Each owner gets whole coins.
    expect(Math.abs((await rents()).all - before.all), event).toBeLessThan(2);
  }
  const { paidTo, all } = await rents();
  expect(paidTo).toEqual(['@Anna', '@Ben', '@Cem', '@Dora', '@Eve']);
  expect(all).toBeGreaterThan(4_000);
  expect(await wrongBalances(city)).toEqual([]);
});
