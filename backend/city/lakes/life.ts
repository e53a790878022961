import type { HouseDesign } from '../../../records/houses/house-design.ts';
import type { CoinName } from '../../content/coins.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { playerOf } from '../coins/debts.ts';
import { needContact } from '../players/contacts.ts';
import { isBuilt } from './lots.ts';

export interface House {
  id: number;
  owner: string;
  design: HouseDesign | null;
  night: number;
}

export async function houseAt(call: Reading, id: number) {
  const house = await call.one<House>`select id, owner, design, night from lake_lots where id = ${id}`;
  need(house && isBuilt(house), 'house_empty');
  return house;
}

/** Refuses if either player has blocked the other. */
export async function visit(call: Reading, me: Player, id: number) {
  const house = await houseAt(call, id);
  need(house.owner !== me.id, 'own_house');
  await needContact(call, me, { id: house.owner });
  return { house, owner: await playerOf(call, house.owner) };
}

/** Adds the coins to what the house has earned. */
export async function payOwner(call: Call, house: House, coins: number, kind: CoinName) {
  if (!coins) return;
  await call.pay(house.owner, coins, kind);
  await call.all`update lake_lots set earned = earned + ${coins} where id = ${house.id}`;
}
