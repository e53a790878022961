import type { ItemLook } from '../../../records/markets/offers.ts';
import { MAX_STORED, type StoredItem, vaultPicture } from '../../../records/markets/storage.ts';
import { vaultItems } from '../../content/shops/vault-shop.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { endBids, unavailableThings } from '../coins/agreements/bids.ts';
import { furnitureRows } from './catalogue.ts';

/** The kind of furniture in auctions and bids. */
export const FURNITURE = 'furn';

function itemOf(code: string) {
  return vaultItems.find((item) => item.code === code);
}

export function furnitureLook(code: string): ItemLook {
  const item = itemOf(code);
  if (!item) return { name: furnitureRows.get(code)?.name ?? code, sub: 'Furniture', spr: `fu_${code}_0` };
  return { name: item.name, sub: `Furniture, one of ${item.supply}`, thumb: vaultPicture(code) };
}

/** Includes furniture that stands in a home. */
export async function furnitureOf(call: Reading, { id }: Pick<Player, 'id'>): Promise<StoredItem[]> {
  const pieces = await call.all<{ id: number; code: string; home: number | null }>`select id, code, home
    from furniture where owner = ${id} order by id`;
  const unavailable = await unavailableThings(call, FURNITURE, id);
  return pieces.map(({ id, code, home }) => ({
    id,
    code,
    name: furnitureLook(code).name,
    home: home !== null,
    free: home === null && !unavailable.has(id),
    vault: Boolean(itemOf(code)),
  }));
}

/** Whether the player can give all of these away. */
export async function canGiveAway(call: Reading, owner: Pick<Player, 'id'>, ids: number[]) {
  const free = (await furnitureOf(call, owner)).filter((piece) => piece.free).map(({ id }) => id);
  return ids.every((id) => free.includes(id));
}

/** The price in coins; 0 for furniture from the Vault Shop. */
export function costOf(code: string) {
  return furnitureRows.get(code)?.cost ?? 0;
}

/** Removes the pieces from the rooms that they stand in. */
export function moveFurniture(call: Call, to: Pick<Player, 'id'>, ids: number[]) {
  return call.all`update furniture set owner = ${to.id}, home = null, gx = null, gy = null, turn = null
    where id = any(${ids})`;
}

/** After a swap, call `hasRoom` when both sides have changed hands. */
export async function giveFurniture(
  call: Call,
  from: Pick<Player, 'id'>,
  to: Pick<Player, 'id'>,
  ids: number[],
) {
  need(await canGiveAway(call, from, ids), 'not_free');
  await moveFurniture(call, to, ids);
  for (const id of ids) await endBids(call, FURNITURE, id);
}

/** Whether an agent sells it, or a player is paying for it there. */
export async function isInShop({ one }: Reading, id: number) {
  return Boolean(await one`select from things_in_shops() where kind = ${FURNITURE} and thing = ${id}`);
}

/** Whether storage has room for `more` pieces. */
export async function hasRoom(call: Reading, { id }: Pick<Player, 'id'>, more = 0) {
  const owned = await call.one<{ count: number }>`select count(*) from furniture where owner = ${id}`;
  return (owned?.count ?? 0) + more <= MAX_STORED;
}
