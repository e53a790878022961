import { makeEligible } from '../../backend/testing/clans.ts';
import { dayOf } from '../../records/day.ts';
import type { HouseDesign } from '../../records/houses/house-design.ts';
import { DAY, HOUR } from '../../records/time.ts';
import { LOTS } from '../../records/worlds/lakes/layout.ts';
import { nightPrices, partyRules } from '../../records/worlds/lakes/life.ts';
import { whyNotPay } from '../../vobblehall/features/land/new-land/paying.ts';
import { VIPS } from '../../vobblehall/features/wallet/vip/vips.ts';
import { LKX, lkParty, lkx } from '../../vobblehall/features/worlds/lakes/life/life-data.ts';
import { whyNoBed } from '../../vobblehall/features/worlds/lakes/life/on-card.ts';
import { costOn } from '../../vobblehall/features/worlds/lakes/own-house.ts';
import { LK, lkData, whyNoLot } from '../../vobblehall/features/worlds/lakes/state.ts';
import { compare } from './compare.ts';
import { createOther, type Setup, type State } from './state.ts';

function wallsOf(length: number): HouseDesign {
  return { w: Array.from({ length }, (_, x) => [x % 10, Math.floor(x / 10), 'h']) };
}

/** The player may own lots. Another player has a house to dance and sleep in. */
const live: Setup = async (city, player, { is, one }) => {
  const { other } = await createOther(city);
  if (is(0.5)) await makeEligible(city, player);
  await city.atomic(async (call) => {
    await call.all`delete from lake_lots using players where owner = players.id and not is_neighbour`;
    const used = await call.all<{ id: number }>`select id from lake_lots`;
    const free = LOTS.filter(({ id }) => !used.some((lot) => lot.id === id));
    const owners = [other, player, player, player].slice(0, one([1, 2, 3, 4]));
    const lots = owners.map(({ id: owner }, index) => {
      const design = owner === other.id || is(0.7) ? wallsOf(5) : null;
      const night = owner === other.id ? one(nightPrices) : 0;
      return {
        id: free[index]?.id ?? 0,
        owner,
        design,
        night,
        land: 37_500,
        spent: 100,
        changed_at: call.now,
      };
    });
    await call.insert('lake_lots', lots);
    const soon = new Date(call.now.getTime() + HOUR);
    const celebrating = lots.filter(() => is(0.4)).map(({ id: lot }) => ({ lot, ends_at: soon }));
    await call.insert('lake_parties', celebrating);
    const [host] = lots;
    const night = { lot: host?.id, day: dayOf(call.now), at: call.now, until: soon };
    if (is(0.2)) await call.insert('lake_nights', [{ ...night, guest: player.id }]);
    if (is(0.3))
      await call.insert('vips', [{ player: player.id, until: new Date(call.now.getTime() + DAY) }]);
    if (is(0.2))
      await call.insert('pastimes', [
        { player: player.id, what: 'give a party', day: dayOf(call.now), times: 1, at: call.now },
      ]);
  });
  // Data that the page reads there.
  LK.d = await player.empire_hl_all({});
  LKX.d = await player.empire_hl_extra();
  VIPS.me = await player.empire_vip_me();
};

function houseFor({ one }: State, isOwn: boolean) {
  const houses = LK.d?.lots.filter(({ mine, design }) => mine === isOwn && design) ?? [];
  return houses.length ? lkx(one(houses).id) : undefined;
}

compare(
  {
    empire_hl_like(state) {
      const house = houseFor(state, false);
      return house && [house.liked, { p_id: house.id }];
    },
    empire_hl_book(state) {
      const house = houseFor(state, false);
      if (!house?.price) return;
      return [whyNoBed(house), { p_id: house.id, p_price: house.price }];
    },
    empire_hl_party_join(state) {
      const house = houseFor(state, false);
      const party = house && lkParty(house.id);
      return house && [!party || party.joined, { p_id: house.id }];
    },
    empire_hl_party_start(state) {
      const house = houseFor(state, true);
      if (!house) return;
      const closed = lkParty(house.id) || LKX.d?.party_today || whyNotPay(partyRules.cost);
      return [closed, { p_id: house.id }];
    },
    empire_hl_rent_set(state) {
      const house = houseFor(state, true);
      // Only the server knows on how many days another player has played.
      return house && [false, { p_id: house.id, p_price: state.one(nightPrices) }, 'new_host'];
    },
    empire_hl_save(state) {
      const house = houseFor(state, true);
      if (!house) return;
      const design = wallsOf(state.one([3, 30, 90]));
      const cost = costOn(house.id, design);
      const seen = lkData(house.id)?.design ?? null;
      return [cost && whyNotPay(cost), { p_id: house.id, p_design: design, p_seen: seen }];
    },
    empire_korl_intent() {
      const lot = LOTS.find(({ id }) => !lkData(id));
      return lot && [whyNoLot(), { p_kind: 'hlot', p_listing: lot.id }];
    },
  },
  live,
);
