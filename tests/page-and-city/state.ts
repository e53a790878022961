/** Creates players in random states, on the server and in the page's data. */

import { catalogue } from '../../backend/city/economy/catalogue.ts';
import { pick, seededDice } from '../../backend/city/founding/dice.ts';
import type { Caller, testCity } from '../../backend/testing/city.ts';
import { enrich } from '../../backend/testing/land.ts';
import type { BuildJob } from '../../records/building-time.ts';
import { NOT_FOR_SALE } from '../../records/buildings.ts';
import type { ClanDistrict, MeRecord, PlotTile } from '../../records/city.ts';
import { isDesigned } from '../../records/houses/painted-houses.ts';
import { distance, land } from '../../records/land/land-sale.ts';
import { ISLAND, isLand, plotKey } from '../../records/plots.ts';
import { isReserved } from '../../records/reserved-land.ts';
import { DAY, HOUR } from '../../records/time.ts';
import { isIslandLand } from '../../records/worlds/island.ts';
import { storeSignIn } from '../../vobblehall/core/player.ts';
import { isFree } from '../../vobblehall/features/land/parcels/parcel-plots.ts';
import { bigAnchor } from '../../vobblehall/map/buildings/large-buildings.ts';
import { type Plot, ZEZO } from '../../vobblehall/map/state.ts';

type City = ReturnType<typeof testCity>;

/** Random choices that are reproducible by seed. */
export interface Random {
  one<T>(choices: readonly T[]): T;
  /** True with this probability, from 0 to 1. */
  is(share: number): boolean;
}

export interface State extends Random {
  city: City;
  player: Caller;
  me: MeRecord;
  /** The player's selected plot. */
  plot: PlotTile;
  /** All plots of the player. */
  own: PlotTile[];
}

/** Gives the player more than land and coins. */
export type Setup = (city: City, player: Caller, luck: Random, plots: Plot[]) => Promise<unknown>;

/** A square in each kind of district, and one on Zare Vurez. */
const SQUARES = [
  { x: 40, y: 48, side: 7 },
  { x: 40, y: 40, side: 7 },
  { x: 16, y: 48, side: 15 },
  { x: 16, y: 8, side: 7 },
  { x: 32, y: 56, side: 7 },
  { x: 16, y: 72, side: 7 },
  { x: 110, y: 112, side: 7 },
];
/** Net worths from the first level to the one that unlocks everything. */
const NET_WORTHS = Array.from({ length: 24 }, (_, step) => Math.round(1_000 * 1.6 ** step));
const BALANCES = [-500, 0, 900, 4_000, 10_000, 60_000, 600_000, 20_000_000, 20_000_000];

/** The plot as the page sends it. */
export function at({ x, y }: Plot) {
  return { p_x: x, p_y: y };
}

export function asSent<T>(answer: unknown): T {
  return JSON.parse(JSON.stringify(answer));
}

let others = 0;

/** Creates another, wealthy player with this business. The first one is at 48, 50. */
export async function createOther(city: City, item = 'restaurant') {
  const handle = `@Ben${++others}`;
  const [other] = await city.players(handle);
  await enrich(city, other, 3_000_000);
  const shop = { x: 48, y: 50 };
  await city.atomic(async (call) => {
    await call.all`update players set balance = 1000000, earned = 5000000 where id = ${other.id}`;
    await call.all`delete from plots where x = ${shop.x} and y = ${shop.y}`;
    await call.insert('plots', [
      { ...shop, owner: other.id, land: 9_000, paid: 2_000, item, rent_from: call.now },
    ]);
  });
  return { other, handle, shop };
}

export async function makeState(city: City, seed: number, setup?: Setup) {
  const dice = seededDice(seed);
  const luck: Random = { one: (choices) => pick(choices, dice), is: (share) => dice() < share };
  const [player] = await city.players(`@Anna${seed}`);
  const plots = await settle(city, player, luck);
  await setup?.(city, player, luck, plots);
  const me = await readCity(city, player, `@Anna${seed}`);
  const own = plots.flatMap(({ x, y }) => ZEZO.map[plotKey(x, y)] ?? []);
  const stateAt = (): State => {
    const chosen = luck.one(own);
    // Large buildings have a single card.
    const plot = bigAnchor(chosen) ?? chosen;
    Object.assign(ZEZO, { sel: { x: plot.x, y: plot.y }, world: plot.x < ISLAND ? 0 : 1 });
    return { ...luck, city, player, me, plot, own };
  };
  return { player, stateAt };
}

/** Gives the player land, buildings and coins. */
async function settle(city: City, player: Caller, luck: Random) {
  for (const { x, y, side } of SQUARES)
    await city.atomic(
      (call) =>
        call.all`delete from plots where x between ${x} and ${x + side - 1} and y between ${y} and ${y + side - 1}`,
    );
  if (luck.is(0.8)) await enrich(city, player, luck.one(NET_WORTHS));
  const plots = landFor(luck);
  const large = luck.is(0.2) ? largeBuildingOn(plots, luck) : new Map();
  const built = luck.one([0, 0.4, 0.8]);
  const rows = plots.map((plot) => {
    const land = { ...plot, owner: player.id, land: 9_000, paid: 2_000 };
    return { ...land, ...(large.get(plot) ?? (luck.is(built) ? buildingFor(luck) : EMPTY)) };
  });
  await city.atomic(async (call) => {
    await call.insert('plots', rows);
    await call.all`update players set balance = ${luck.one(BALANCES)}, earned = ${luck.is(0.8) ? 50_000 : 0}
      where id = ${player.id}`;
    if (!luck.is(0.2)) return;
    const savings = {
      amount: 20_000,
      counted: 20_000,
      since: call.now,
      interest: luck.one([0, 80]),
      earned: 0,
    };
    await call.insert('savings', [{ player: player.id, ...savings }]);
  });
  // Offers that the server refuses are skipped.
  if (luck.is(0.3))
    await player.empire_list_sale2({ ...at(luck.one(plots)), p_price: 20_000 }).catch(() => {});
  return plots;
}

/** A square of up to 4 × 4 plots, some of which may be missing. */
function landFor(luck: Random): Plot[] {
  const { x, y, side } = luck.one(SQUARES);
  const size = luck.one([1, 2, 3, 4]);
  const steps = Array.from({ length: side - size + 1 }, (_, step) => step);
  const corner = { x: x + luck.one(steps), y: y + luck.one(steps) };
  const square = Array.from({ length: size ** 2 }, (_, index) => ({
    x: corner.x + (index % size),
    y: corner.y + Math.floor(index / size),
  }));
  const plots = square.filter((plot) => isForPlayers(plot) && luck.is(0.9));
  return plots.length ? plots : landFor(luck);
}

function isForPlayers({ x, y }: Plot) {
  return (x >= ISLAND ? isIslandLand(x, y) : isLand(x, y)) && !isReserved(x, y);
}

const ORDINARY = catalogue.filter((item) => item.lvl < NOT_FOR_SALE && !isDesigned(item) && item.size === 1);

const EMPTY = {
  item: null,
  rent_from: null,
  upg: 0,
  damaged_at: null,
  damage_kind: null,
  works: null,
  works_from: null,
  ready_at: null,
};

/** A random building. Some are burned or unfinished. */
function buildingFor(luck: Random) {
  const item = luck.one(luck.is(0.5) ? ORDINARY : ORDINARY.filter(({ kind }) => kind === 'biz'));
  const now = new Date();
  const soon = new Date(now.getTime() + HOUR);
  // Half of the shops have uncollected rent.
  const emptied = new Date(now.getTime() - luck.one([0, 2 * DAY]));
  const shop = item.kind === 'biz' && { rent_from: emptied, upg: luck.one([0, 0, 1, 2, 3]) };
  const trouble = luck.one([
    {},
    {},
    { damaged_at: now, damage_kind: 'fire' },
    { works: 'build', works_from: now, ready_at: soon },
  ]);
  return { ...EMPTY, item: item.code, ...shop, ...trouble };
}

/** A building on 2 × 2 plots. The last plot has its code. */
function largeBuildingOn(plots: Plot[], luck: Random) {
  const [first] = plots;
  const isNear = ({ x, y }: Plot) => first && [0, 1].includes(x - first.x) && [0, 1].includes(y - first.y);
  const square = plots.filter(isNear);
  if (square.length < 4) return new Map();
  const { code } = luck.one(catalogue.filter(({ size, lvl }) => size === 2 && lvl < NOT_FOR_SALE));
  const now = new Date();
  return new Map(
    square.map((plot, index) => [
      plot,
      { ...EMPTY, ...(index < 3 ? { item: 'big_part' } : { item: code, rent_from: now }) },
    ]),
  );
}

/** Free land beside the selected plot, or near it. */
export function landNear({ plot, one }: State) {
  const reach = one([1, 3]);
  const near = land.filter((free) => distance(free, plot) <= reach && isFree(free.x, free.y));
  return near.length ? one(near) : undefined;
}

/** Reads what the page reads when it opens. */
export async function readCity(city: City, player: Caller, handle: string) {
  const [tiles, districts] = await city.atomic(async (call) => [
    asSent<PlotTile[]>(await call.all`select * from page.empire_map`),
    asSent<ClanDistrict[]>(await call.all`select * from page.empire_district_map`),
  ]);
  const map = Object.fromEntries(tiles.map((tile) => [plotKey(tile.x, tile.y), tile]));
  for (const job of asSent<BuildJob[]>(await player.empire_build_queue())) {
    const tile = map[plotKey(job.x, job.y)];
    if (tile) tile.job = job;
  }
  const me = asSent<MeRecord>(await player.empire_me());
  storeSignIn({ at: 'token', rt: 'token', exp: Number.POSITIVE_INFINITY, handle });
  Object.assign(ZEZO, {
    map,
    me,
    dist: Object.fromEntries(districts.map((district) => [district.block, district])),
    items: catalogue,
    byCode: Object.fromEntries(catalogue.map((item) => [item.code, item])),
  });
  return me;
}
