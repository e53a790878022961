import { PALACE } from '../../../../../records/wallet/deeds.ts';
import {
  type ParkCatalogItem,
  pricesOf,
  refundOf,
} from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import { type Cell, PARK_START } from '../../../../../records/worlds/zire-vivi/ground.ts';
import type { ParkItem } from '../../../../../records/worlds/zire-vivi/park.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { cv, onCanvas } from '../../../../map/view/camera.ts';
import { coins } from '../../../../panel/coins.ts';
import { riseAt } from '../../../../panel/rise.ts';
import { exchange } from '../../../leisure/food.ts';
import { updateBalance } from '../../../leisure/pending-balance.ts';
import { tap } from '../../../leisure/taps.ts';
import { isSame, pkLoad } from '../loading.ts';
import { PARK, parkChanged } from '../state.ts';

/*
 * Changes appear on the map at once, and are sent to the server in the background. If the server refuses one, the
 * player sees the reason, and the park is reloaded.
 */

/** New objects have negative numbers until the server has numbered them. */
let lastTemporaryId = 0;

/** Builds one of these in each cell. Returns false if the player can't pay for all. */
export function build(entry: ParkCatalogItem, cells: readonly Cell[]) {
  const { view } = PARK;
  if (!view || !cells.length) return false;
  if (!exchange({ coins: -entry.coins * cells.length })) {
    sfx('bear');
    return false;
  }
  const { code } = entry;
  const price = pricesOf(entry)?.first ?? null;
  const back = refundOf(entry.coins);
  const built = cells.map(([x, y]): ParkItem => ({ id: --lastTemporaryId, code, x, y, rot: 0, price, back }));
  view.items = [...view.items, ...built];
  for (const [p_x, p_y] of cells) {
    if (code === PALACE) void tap('empire_landmark_place', { p_x, p_y });
    else void tap('empire_park_build', { p_code: code, p_x, p_y });
  }
  sfx('build');
  parkChanged();
  return true;
}

export function showCost([u, v]: Cell, cost: number) {
  const map = cv()?.getBoundingClientRect();
  const at = onCanvas(PARK_START + u, PARK_START + v);
  if (map && at && cost) riseAt(map.left + at.x, map.top + at.y, `−${coins(cost)}`);
}

export async function turn(item: ParkItem, { w, h }: ParkCatalogItem) {
  if (w !== h) return toast(`This ride is ${w}×${h} and can't be turned.`);
  const saved = await withServerId(item);
  if (!saved) return;
  saved.rot = saved.rot ? 0 : 1;
  parkChanged();
  void report(tap('empire_park_rotate', { p_id: saved.id }), '↻ Turned');
}

export async function move(item: ParkItem, [x, y]: Cell) {
  const saved = await withServerId(item);
  const { view } = PARK;
  if (!saved || !view) return;
  Object.assign(saved, { x, y });
  // A new list, as caches such as that of the woods compare it by identity.
  view.items = [...view.items];
  void tap('empire_park_move', { p_id: saved.id, p_x: x, p_y: y });
  sfx('build');
  parkChanged();
}

export async function remove(item: ParkItem) {
  const saved = await withServerId(item);
  const { view } = PARK;
  if (!saved || !view) return;
  view.items = view.items.filter((other) => other !== saved);
  updateBalance(saved.back);
  parkChanged();
  void report(tap('empire_park_remove', { p_id: saved.id }), 'Removed');
}

export async function setPrice(item: ParkItem, price: number, success?: string) {
  const saved = await withServerId(item);
  if (!saved) return;
  saved.price = price;
  void report(tap('empire_park_price', { p_id: saved.id, p_price: price }), success);
}

/** Tells the player once the server has agreed. `tap` reports refusals. */
async function report(doing: Promise<unknown>, success?: string) {
  if ((await doing) === undefined || !success) return;
  toast(success);
  sfx('cash');
}

/** Returns the object with the number from the server, or undefined if it is gone. */
async function withServerId(item: ParkItem) {
  if (item.id < 0) await pkLoad(true).catch(() => {});
  const latest = PARK.view?.items.find((other) => isSame(other, item));
  return latest && latest.id > 0 ? latest : undefined;
}
