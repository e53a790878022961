/** Players adopt pets, feed them, and take one of them along. */
import { dayOf } from '../../../records/day.ts';
import { isEdible } from '../../../records/leisure/food.ts';
import { type OwnPet, type PetSeen, type PetsOnMap, petRules } from '../../../records/leisure/pets.ts';
import { needBelowLimit, openOrders } from '../../city/coins/orders.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { adopt, hungryFrom, type Pet, petKind, petsOf, recordPetBonus } from '../../city/players/pets.ts';
import {
  bool,
  type Call,
  handle,
  int,
  need,
  type Order,
  type Player,
  proc,
  type Reading,
  reads,
  sale,
  text,
} from '../../define.ts';
import { checkedText } from '../players/chat/manners.ts';
import { foodOf, moveFood } from './pantry.ts';

function asSeen({ id, code, name, active }: Pet): PetSeen {
  return { id, code, icon: petKind(code).icon, name, active };
}

/** The pets that players take along. */
export const empire_pets_all = reads({}, async (call): Promise<PetsOnMap> => {
  const walking = await call.all<{ handle_key: string; code: string }>`select handle_key, code
    from pets join players on players.id = owner join around_lately on player = owner where active`;
  return Object.fromEntries(
    walking.map(({ handle_key, code }) => [handle_key, { code, icon: petKind(code).icon }]),
  );
});

export const empire_pets_of = reads({ p_handle: handle }, async (call, { p_handle }) => {
  const owner = await call.one<Player>`select * from players where handle_key = ${p_handle.toLowerCase()}`;
  return owner ? (await petsOf(call, owner)).map(asSeen) : [];
});

export const empire_pets_me = reads({}, async (call): Promise<OwnPet[]> => {
  const pets = await petsOf(call, await call.me());
  return pets.map((pet) => ({
    ...asSeen(pet),
    happy: hungryFrom(pet) > call.now,
    bonus: petKind(pet.code).bonus,
    fed_at: pet.fed_at.toISOString(),
  }));
});

async function needRoom(call: Reading, me: Player, order?: Order) {
  const open = await openOrders(call, me, ['pet'], order);
  needBelowLimit((await petsOf(call, me)).length, open, petRules.most, 'max_pets');
}

export const empire_pet_buy = proc({ p_code: text }, async (call, { p_code: code }) => {
  const me = await call.me();
  const { coins } = petKind(code);
  need(coins, 'bad_code');
  await needRoom(call, me);
  await call.pay(me.id, -coins, 'pet');
  await adopt(call, me, code);
  return true;
});

/** Pets for $KORL. Players get what they have paid for, even if they have reached the limit in the meantime. */
export const pet = sale({
  async offer(call, buyer, order) {
    const { korl } = petKind(order.code);
    need(korl, 'bad_code');
    await needRoom(call, buyer, order);
    return { price: { korl } };
  },
  handOver: (call, buyer, { code }) => adopt(call, buyer, petKind(code).code),
});

async function ownPet(call: Call, me: Player, id: number) {
  const pet = (await petsOf(call, me)).find((one) => one.id === id);
  need(pet, 'no_pet');
  return pet;
}

export const empire_pet_feed = proc({ p_id: int, p_food: text }, async (call, { p_id, p_food }) => {
  const me = await call.me();
  const { counted_on } = await ownPet(call, me, p_id);
  need(isEdible(foodOf(p_food)), 'bad_code');
  await moveFood(call, me.id, { [p_food]: -1 });
  const today = dayOf(call.now);
  await call.all`update pets set fed_at = ${call.now}, counted_on = ${today} where id = ${p_id}`;
  await recordPetBonus(call, me);
  if (counted_on !== today) await recordAction(call, me, 'feedPet');
  return true;
});

/** Renames a pet, or takes it along. An empty name keeps the old one, and false for `p_active` changes nothing. */
export const empire_pet_set = proc(
  { p_id: int, p_name: text, p_active: bool },
  async (call, { p_id, p_name, p_active }) => {
    const me = await call.me();
    await ownPet(call, me, p_id);
    const name = checkedText(p_name, { most: petRules.longestName, refusal: 'long_name' });
    if (name) await call.all`update pets set name = ${name} where id = ${p_id}`;
    if (p_active) await call.all`update pets set active = id = ${p_id} where owner = ${me.id}`;
    await recordPetBonus(call, me);
    return true;
  },
);
