/** AI players' houses that are drawn wall by wall, to show new players what is possible. */
import { levelOfHouse } from '../../../records/houses/house-design.ts';
import { asTownHouse, TOWN_HOUSE, townHouseCost } from '../../../records/houses/town-houses.ts';
import { neighbourhoodLimit } from '../../../records/land/land-sale.ts';
import { blockOf, ISLAND } from '../../../records/plots.ts';
import { firstTownHouses } from '../../content/town/first-houses.ts';
import { type Call, once } from '../../define.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { plotLimit } from '../economy/levels.ts';
import { newBuilding, placeBuilding } from '../plots/buildings.ts';
import { keyOf, type Point, squareFrom, worthOfLand } from '../plots/ground.ts';
import { aiPlayersOf } from './neighbours.ts';

/** Only builds in a new city. Where people already play, houses shouldn't appear overnight. */
export const townHouses = once(async (call) => {
  if (await call.one`select id from accounts limit 1`) return;
  for (const { at, design } of firstTownHouses) {
    const square = squareFrom(at, 2);
    const occupied = await call.all`select x from plots where x || ',' || y = any(${square.map(keyOf)})`;
    const owner = await ownerNear(call, at, levelOfHouse(design));
    const item = itemByCode.get(TOWN_HOUSE);
    if (occupied.length || !owner || !item) continue;
    const land = square.map((point) => ({ ...point, owner, land: worthOfLand(point), paid: 0 }));
    await call.insert('plots', land);
    const drawn = { design: asTownHouse(design), custom_cost: townHouseCost(design) };
    await placeBuilding(call, square, { ...newBuilding(item, call.now), ...drawn });
  }
});

interface Owner {
  owner: string;
  level: number;
  clan: number | null;
  plots: number;
  blocks: number[];
}

/** Prefers an AI player from this neighbourhood. In a clan's block, only its members can build. */
async function ownerNear(call: Call, { x, y }: Point, needed: number) {
  const block = blockOf(x, y);
  const district = await call.one<{ id: number }>`select id from clans where block = ${block}`;
  const aiPlayers = new Set((await aiPlayersOf(call)).map(({ id }) => id));
  const owners = await call.all<Owner>`select owner, level, players.clan, count(*) as plots,
      json_agg(distinct least(x / 8, 8) + 9 * (y / 8)) as blocks
    from plots join players on players.id = owner join empires using (handle)
    where x < ${ISLAND} group by owner, level, players.clan having ${TOWN_HOUSE} <> all(array_agg(coalesce(item, '')))
    order by plots, owner`;
  const mayBuild = ({ owner, level, clan, plots }: Owner) =>
    aiPlayers.has(owner) &&
    (!district || district.id === clan) &&
    level >= needed &&
    plots + 4 <= plotLimit(level);
  const candidates = owners.filter(mayBuild);
  const nextDoor = candidates.find(({ blocks }) => blocks.includes(block));
  return (nextDoor ?? candidates.find(({ blocks, level }) => blocks.length < neighbourhoodLimit(level)))
    ?.owner;
}
