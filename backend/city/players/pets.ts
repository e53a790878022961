import { newPetAdds, petRules } from '../../../records/leisure/pets.ts';
import { DAY } from '../../../records/time.ts';
import { pets as kinds } from '../../content/leisure/pets.ts';
import {
  type Call,
  everyStart,
  need,
  type Player,
  type Reading,
  rentBonus,
  type Spell,
} from '../../define.ts';
import { withdrawNotices } from '../withdraw-notices.ts';
import { inform } from './notices.ts';

/** The kind of pets in auctions and bids. */
export const PET = 'pet';

export interface Pet {
  id: number;
  owner: string;
  code: string;
  name: string;
  active: boolean;
  fed_at: Date;
  counted_on: string | null;
}

export const petShop = everyStart(async (call) => {
  await call.all`delete from pet_kinds`;
  await call.insert(
    'pet_kinds',
    kinds.map((kind, sort) => ({ ...kind, sort })),
  );
});

export function petKind(code: string | null) {
  const kind = kinds.find((pet) => pet.code === code);
  need(kind, 'bad_code');
  return kind;
}

export function petsOf(call: Reading, { id }: Pick<Player, 'id'>) {
  return call.all<Pet>`select * from pets where owner = ${id} order by id`;
}

export function hungryFrom({ fed_at }: Pet) {
  return new Date(fed_at.getTime() + petRules.fedForDays * DAY);
}

/** A new pet becomes the active one if its bonus is higher. */
async function becomesActive(call: Call, { id }: Player, bonus: number) {
  const walking = (await petsOf(call, { id })).find(({ active }) => active);
  if (walking && !newPetAdds({ bonus }, petKind(walking.code))) return false;
  await call.all`update pets set active = false where owner = ${id}`;
  return true;
}

/** A new pet isn't hungry. */
export async function adopt(call: Call, owner: Player, code: string) {
  const { name, bonus } = petKind(code);
  const active = await becomesActive(call, owner, bonus);
  await call.insert('pets', [{ owner: owner.id, code, name, active, fed_at: call.now }]);
  await recordPetBonus(call, owner);
}

/** If the active pet is given away, the next one becomes active. */
export async function givePet(call: Call, pet: Pet, to: Player) {
  const { id, owner, code } = pet;
  const isHungry = hungryFrom(pet) <= call.now;
  const active = await becomesActive(call, to, isHungry ? 0 : petKind(code).bonus);
  await call.all`update pets set owner = ${to.id}, active = ${active} where id = ${id}`;
  await call.all`update pets set active = true where id = (select min(id) from pets where owner = ${owner})
    and not exists (select from pets where owner = ${owner} and active)`;
  await recordPetBonus(call, { id: owner });
  await recordPetBonus(call, to);
}

/** Records the pet's bonus on rents. Call this after feeding a pet or changing the active one. */
export async function recordPetBonus(call: Call, { id: player }: Pick<Player, 'id'>) {
  const pet = (await petsOf(call, { id: player })).find(({ active }) => active);
  const end = pet && hungryFrom(pet);
  const isHappy = end && end > call.now;
  const kind = pet && petKind(pet.code);
  await call.all`delete from pet_joys where player = ${player} and at >= ${call.now}`;
  await call.insert('pet_joys', [
    { player, at: call.now, share: isHappy ? kind?.bonus : 0, is_bought: true },
    ...(isHappy ? [{ player, at: end, share: 0, is_bought: true }] : []),
  ]);
  await call.all`delete from pet_joys where player = ${player} and at < (
    select max(at) from pet_joys where player = ${player} and at <= (
      select coalesce(min(rent_from), ${call.now}) from plots where owner = ${player}))`;
  await withdrawNotices(call, 'hungry pet', player);
  if (!isHappy || !kind) return;
  const text = `${kind.icon} ${pet.name} is hungry · any food will do`;
  await inform(call, [player], { about: 'hungry pet', text, screen: 'pets', at: end });
}

export const petRent = rentBonus({
  spells: (call, { id }) =>
    call.all<Spell>`select at as from, share from pet_joys where player = ${id} order by at`,
  isBought: true,
});
