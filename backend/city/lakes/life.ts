/** Who visits whom at Korl Lakes, and whom the city pays for it. */
import type { HouseDesign } from '../../../records/lakes/house-design.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { playerOf } from '../debts.ts';
import { personsOf } from '../hall/persons.ts';
import { needContact } from '../players/contacts.ts';

export interface House {
  id: number;
  owner: string;
  design: HouseDesign | null;
  night: number;
}

export async function houseAt(call: Reading, id: number) {
  const house = await call.one<House>`select id, owner, design, night from lake_lots where id = ${id}`;
  need(house?.design, 'no_house');
  return house;
}

/** Somebody else's house, with its owner, whom the visitor may reach. */
export async function visit(call: Reading, me: Player, id: number) {
  const house = await houseAt(call, id);
  need(house.owner !== me.id, 'own_visit');
  await needContact(call, me, { id: house.owner });
  return { house, owner: await playerOf(call, house.owner) };
}

/** Players who play on one of somebody's devices. */
export async function householdOf(call: Reading, { id }: Player) {
  const others = await call.all<{ player: string }>`select distinct theirs.player
    from devices own join devices theirs using (device) where own.player = ${id} and theirs.player <> ${id}`;
  return new Set(others.map(({ player }) => player));
}

export async function isPerson(call: Reading, { id }: Player) {
  return Boolean((await personsOf(call, [id])).get(id)?.counts);
}

/** Whether the city pays for what somebody does at another's house: spare accounts bring nobody anything. */
export async function bringsCoins(call: Reading, guest: Player, owner: Player) {
  return (await isPerson(call, guest)) && !(await householdOf(call, guest)).has(owner.id);
}

/** Pays an owner, and notes what the house has earned. */
export async function payOwner(call: Call, house: House, coins: number, kind: string) {
  if (!coins) return;
  await call.pay(house.owner, coins, kind);
  await call.all`update lake_lots set earned = earned + ${coins} where id = ${house.id}`;
}
