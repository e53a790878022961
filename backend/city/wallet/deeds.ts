/** Buildings that belong to the player whose wallet holds their deed. */
import { CITY_ACCOUNT } from '../../../records/city.ts';
import { type DeedKind, deedKinds, VILLAGE } from '../../content/shops/deeds.ts';
import type { Call, Player } from '../../define.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { addBuildingNews, addNews } from '../hall/news.ts';
import { propertyOf, transferProperty } from '../markets/property.ts';
import { type BuiltPlot, newBuilding, placeBuilding } from '../plots/buildings.ts';
import { type Point, worthOfLand } from '../plots/ground.ts';
import { giveHome } from '../village/homes.ts';

/** The place for a deed's building. For a home in the Village, `x` is its number. */
export interface Lot extends Point {
  token: number;
  kind: DeedKind;
}

export const deedLots: Lot[] = deedKinds.flatMap((kind) =>
  kind.lots.map(([x, y], index) => ({ token: 1000 * kind.id + index + 1, kind, x, y })),
);

interface Move {
  token: number;
  owner: string;
}

/**
 * Gives each building to the holder of its deed, or to the city if no player has linked that wallet.
 * Land limits don't apply, as the chain decides.
 */
export async function settleDeeds(call: Call, tokens: number[]) {
  const moves = await call.all<Move>`select token, coalesce(wallets.player, city.id) as owner
    from tokens join players city on city.handle = ${CITY_ACCOUNT}
      left join wallets on address = holder
      left join (select deed, owner from plots union all select deed, owner from village_homes) built on deed = token
    where contract = 'deeds' and token = any(${tokens}) and built.owner is distinct from coalesce(wallets.player, city.id)
    order by token`;
  for (const { token, owner } of moves) {
    const lot = deedLots.find((each) => each.token === token);
    const to = await playerOf(call, owner);
    if (!lot || !to) continue;
    if (isHome(lot)) {
      await moveIn(call, lot, to);
      continue;
    }
    const building = await call.one<BuiltPlot>`select * from plots where deed = ${token}`;
    if (building) await handOver(call, building, to);
    else await open(call, lot, to);
  }
}

export function isHome({ kind }: Lot) {
  return kind.world === VILLAGE;
}

async function moveIn(call: Call, { token, kind, x: home }: Lot, owner: Player) {
  await giveHome(call, owner, home, token);
  if (owner.handle !== CITY_ACCOUNT)
    await addNews(call, 'deed', { player: owner.handle, building: kind.name });
}

function playerOf(call: Call, id: string) {
  return call.one<Player>`select * from players where id = ${id}`;
}

async function open(call: Call, { token, kind, x, y }: Lot, owner: Player) {
  const item = itemByCode.get(kind.item);
  // Players who owned the land before the city reserved it can keep it.
  if (!item || (await call.one`select x from plots where x = ${x} and y = ${y}`)) return;
  const land = worthOfLand({ x, y });
  await call.insert('plots', [{ x, y, owner: owner.id, land, paid: 0, deed: token }]);
  await placeBuilding(call, [{ x, y }], newBuilding(item, call.now));
  if (owner.handle !== CITY_ACCOUNT) await addBuildingNews(call, owner, item, { x, y });
}

async function handOver(call: Call, building: BuiltPlot, to: Player) {
  await transferProperty(call, to, propertyOf({ ...building, paid: 0, listing: null }));
  if (to.handle === CITY_ACCOUNT) return;
  const name = itemByCode.get(building.item)?.name ?? building.item;
  await addNews(call, 'deed', { player: to.handle, building: name }, building);
}
