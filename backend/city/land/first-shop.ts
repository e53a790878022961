/** Players can always get a first rent: until a shop earns something, coins for the cheapest one are reserved. */
import { isLastShopPlot } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { need, type Player, type Reading } from '../../define.ts';
import { FIRST_SHOP } from '../economy/catalogue.ts';
import { touchesRoad } from '../plots/buildings.ts';
import type { Point } from '../plots/ground.ts';

/** AI players don't need a reserve. */
export async function reservedCoins(call: Reading, player: string) {
  const needsFirstShop = await call.one`select id from players where id = ${player} and account is not null
    and not exists (select from plots where owner = players.id and rent_from is not null and damaged_at is null)`;
  return needsFirstShop ? FIRST_SHOP : 0;
}

/** Coins that the player can spend on anything else. */
export async function spareCoins(call: Reading, { id, balance }: Player) {
  return balance - (await reservedCoins(call, id));
}

export async function needSpareCoins(call: Reading, player: Player, price: number) {
  need(player.balance >= price, 'no_coins');
  need((await spareCoins(call, player)) >= price, 'first_shop');
}

/** Whether this would take the last plot for a first shop. */
export async function takesShopPlot(call: Reading, owner: Player, { kind }: CatalogItem, site: Point[]) {
  if (kind === 'biz' || !(await reservedCoins(call, owner.id))) return false;
  const empty = await call.all<Point>`select x, y from plots
    where owner = ${owner.id} and item is null and listing is null`;
  return site.some((plot) => isLastShopPlot(plot, empty)) && (await touchesRoad(call, site));
}
