/** Nights in other players' houses at Korl Lakes. Guests earn more rent for a day, and owners get the price. */
import { dayOf } from '../../../../records/day.ts';
import { HOUR, WEEK } from '../../../../records/time.ts';
import { nightPrices, stayRules, worthOfNight } from '../../../../records/worlds/lakes/life.ts';
import { mostToGive, recordDeal } from '../../../city/coins/favours.ts';
import { ownersShare, rentsOf } from '../../../city/coins/rents.ts';
import { empireOf } from '../../../city/empire.ts';
import { isEstablished } from '../../../city/hall/persons.ts';
import { houseAt, payOwner, visit } from '../../../city/lakes/life.ts';
import { inform } from '../../../city/players/notices.ts';
import {
  amount,
  coins,
  int,
  ledger,
  need,
  type Player,
  proc,
  type Reading,
  rentBonus,
} from '../../../define.ts';

export const nightCoins = ledger({ 'guest at the lakes': { income: 'rent' } });

interface Night {
  lot: number;
  at: Date;
  until: Date;
}

/** The guest's last nights, oldest first. They also count for rent that isn't collected yet. */
function nightsOf(call: Reading, { id }: Player) {
  return call.all<Night>`select lot, at, until from lake_nights where guest = ${id} order by at`;
}

export async function stayOf(call: Reading, guest: Player) {
  return (await nightsOf(call, guest)).find(({ until }) => until > call.now) ?? null;
}

export const stayRent = rentBonus({
  spells: async (call, owner) =>
    (await nightsOf(call, owner)).flatMap(({ at, until }) => [
      { from: at, share: stayRules.rent },
      { from: until, share: 0 },
    ]),
  isBought: true,
});

/** Sets the price for a night. New accounts can't have guests, as spare ones would cost nothing. */
export const empire_hl_rent_set = proc({ p_id: int, p_price: amount }, async (call, { p_id, p_price }) => {
  const me = await call.me();
  need(nightPrices.includes(p_price), 'bad_price');
  const { owner } = await houseAt(call, p_id);
  need(owner === me.id, 'not_your_lot');
  need(!p_price || (await isEstablished(call, me)), 'new_host');
  await call.all`update lake_lots set night = ${p_price} where id = ${p_id}`;
  return true;
});

async function worthOf(call: Reading, guest: Player) {
  const { businesses, bonus } = await rentsOf(call, guest, await empireOf(call, guest));
  return worthOfNight({ rent: ownersShare(businesses, 'rent'), bonus });
}

export async function mostForNight(call: Reading, guest: Player) {
  return (await worthOf(call, guest)) + (await mostToGive(call, guest));
}

/** `p_price` is what the guest saw. */
export const empire_hl_book = proc({ p_id: int, p_price: coins }, async (call, { p_id, p_price }) => {
  const me = await call.me();
  const { house, owner } = await visit(call, me, p_id);
  need(house.night, 'not_for_rent');
  need(house.night === p_price, 'night_changed');
  need(!(await stayOf(call, me)), 'already_staying');
  const day = dayOf(call.now);
  const tonight = await call.all`select guest from lake_nights where lot = ${p_id} and day = ${day}`;
  need(tonight.length < stayRules.guestsADay, 'fully_booked');
  const worth = await worthOf(call, me);
  // Having a guest isn't a gift from the owner.
  const sides = { guest: worth - p_price, owner: Math.max(0, p_price - worth) };
  await recordDeal(call, { player: me, gain: sides.guest }, { player: owner, gain: sides.owner });
  const until = new Date(call.now.getTime() + stayRules.hours * HOUR);
  await call.all`delete from lake_nights where guest = ${me.id}
    and until < ${new Date(call.now.getTime() - WEEK)}`;
  await call.insert('lake_nights', [{ lot: p_id, guest: me.id, day, at: call.now, until }]);
  await call.pay(me.id, -p_price, 'night at the lakes');
  const got = Math.floor(stayRules.ownerGets * p_price);
  await payOwner(call, house, got, 'guest at the lakes');
  await inform(call, [owner.id], {
    about: `guest ${me.id} ${day}`,
    text: `🛏️ ${me.handle} sleeps in your lake house · +${got.toLocaleString('en-US')} coins`,
    screen: 'lakes',
    world: 4,
  });
  return true;
});
