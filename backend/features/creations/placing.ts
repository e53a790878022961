import { isOwnShop, OWN_SHOPS, type StandingWorks, workCode } from '../../../records/creations/on-maps.ts';
import { readVoxels } from '../../../records/creations/voxels.ts';
import { costOfHouse, readHouse } from '../../../records/houses/house-design.ts';
import { type OwnWork, ownWork, removeWork } from '../../city/creations/standing.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { emptySquare, needPlace, newBuilding, placeBuilding } from '../../city/plots/buildings.ts';
import { ownHome } from '../../city/village/homes.ts';
import {
  bool,
  type Call,
  int,
  listOf,
  need,
  optional,
  type Player,
  proc,
  type Reading,
  reads,
} from '../../define.ts';

interface PlacedWork extends OwnWork {
  name: string;
  creator: string;
}

/** Works that stand on the maps: all, or those with the given ids, as pages cache the others. */
export const empire_cr_placed = reads(
  { p_ids: optional(listOf(int)) },
  async (call, { p_ids }): Promise<StandingWorks> => {
    const homes = await call.all<{ id: number; work: number }>`select id, work from village_homes
      where work is not null`;
    const ids = p_ids ?? [...(await worksOnPlots(call)), ...homes.map(({ work }) => work)];
    const works =
      await call.all<PlacedWork>`select creations.id, kind, data, made_at, name, handle as creator from creations
      join players on players.id = creator
      where creations.token is not null
        and creations.id in (select value::bigint from json_array_elements_text(${JSON.stringify(ids)}))`;
    const placeable = works.flatMap((work) => {
      const design = shapeOf(work);
      return design ? [{ ...work, design }] : [];
    });
    return {
      designs: Object.fromEntries(placeable.map(({ id, design }) => [id, design])),
      names: Object.fromEntries(
        placeable.map(({ id, name, creator }) => [id, { name, creator: creator.replace('@', '') }]),
      ),
      vhomes: Object.fromEntries(homes.map(({ id, work }) => [id, work])),
    };
  },
);

async function worksOnPlots(call: Reading) {
  const plots = await call.all<{ work: number }>`select (design ->> 'cr')::bigint as work from plots
    where design ->> 'cr' is not null`;
  return plots.map(({ work }) => work);
}

/** The design of a work that can stand on a map: a building made of blocks, or a house. */
function designOf(work: OwnWork) {
  return work.kind === 'house' || work.data.cat === 'building' ? shapeOf(work) : null;
}

/** Other things made of blocks only stand in rooms. */
function shapeOf({ kind, data }: OwnWork) {
  if (kind === 'house') return houseIn(data);
  const vox = readVoxels(data.vox);
  return vox && { vox, sm: String(data.sm ?? 'soft') };
}

function houseIn({ bp, ...design }: OwnWork['data']) {
  return readHouse(design);
}

const work = { p_id: int };

/** Places a work on a square of the player's empty plots, given by its corner with the smallest x and y. */
export const empire_cr_place_tiles = proc(
  { ...work, p_x: int, p_y: int, p_size: int, p_plain: optional(bool) },
  async (call, { p_id, p_x: x, p_y: y, p_size: size, p_plain }) => {
    const me = await call.me();
    const own = await ownWork(call, me, p_id);
    need(designOf(own), 'cr_place');
    need(size === 2 || size === 3, 'bad_size');
    need(own.kind === 'house' || own.data.fp === size, 'cr_size');
    await removeWork(call, p_id);
    const isShop = own.kind === 'nft' && Boolean(own.data.fn) && !p_plain;
    need(!isShop || (await ownShops(call, me)) < OWN_SHOPS, 'biz_limit');
    const item = itemByCode.get(workCode(size, isShop));
    need(item, 'bad_item');
    const square = await emptySquare(call, me, { x, y }, size);
    await needPlace(call, item, square);
    await placeBuilding(call, square, {
      ...newBuilding(item, call.now),
      design: { cr: p_id, at: own.made_at.getTime() },
    });
    return true;
  },
);

async function ownShops(call: Call, { id }: Player) {
  const built = await call.all<{
    item: string;
  }>`select item from plots where owner = ${id} and design ->> 'cr' is not null`;
  return built.filter(({ item }) => isOwnShop(item)).length;
}

/** Places a house instead of the player's home in the Village. */
export const empire_cr_place_vhome = proc({ ...work, p_home: int }, async (call, { p_id, p_home }) => {
  const me = await call.me();
  need(houseIn((await needHouse(call, me, p_id)).data), 'cr_place');
  const home = await ownHome(call, me, p_home);
  await removeWork(call, p_id);
  await call.all`update village_homes set work = ${p_id} where id = ${home.id}`;
  return true;
});

async function needHouse(call: Call, me: Player, id: number) {
  const own = await ownWork(call, me, id);
  need(own.kind === 'house', 'cr_place');
  return own;
}

export const empire_cr_place_house = proc({ ...work, p_lot: int }, async (call, { p_id, p_lot }) => {
  const me = await call.me();
  const design = houseIn((await needHouse(call, me, p_id)).data);
  need(design, 'cr_place');
  need(await call.one`select id from lake_lots where id = ${p_lot} and owner = ${me.id}`, 'not_your_lot');
  await removeWork(call, p_id);
  await call.all`update lake_lots set own_design = case when work is null then design else own_design end
    where id = ${p_lot}`;
  await call.all`update lake_lots set design = ${JSON.stringify(design)}, work = ${p_id}, changed_at = ${call.now},
      given = greatest(0, ${costOfHouse(design)} - spent)
    where id = ${p_lot}`;
  return true;
});

export const empire_cr_take_back = proc(work, async (call, { p_id }) => {
  await ownWork(call, await call.me(), p_id);
  await removeWork(call, p_id);
  return true;
});
