import { randomUUID } from 'node:crypto';
import { MAX_UPGRADES } from '../../../records/buildings.ts';
import { CITY_ACCOUNT } from '../../../records/city.ts';
import { CLSHAPES, CLTIERS } from '../../../records/clans/logo.ts';
import { DAY } from '../../../records/time.ts';
import { TIERS } from '../../../records/wallet/holdings.ts';
import { everyStart, once } from '../../define.ts';
import { buildingWorth } from '../economy/buildings.ts';
import { catalogue as buildings, itemByCode } from '../economy/catalogue.ts';
import { levels } from '../economy/levels.ts';
import { vehicles } from '../economy/vehicles.ts';
import { worthOfLand } from '../plots/ground.ts';
import { foundCity } from './city.ts';

const SEED = 1;

/** Copies the catalogues from the code into the database. */
export const catalogue = everyStart(async (call) => {
  await call.all`delete from items`;
  await call.all`delete from car_models`;
  await call.all`delete from levels`;
  await call.all`delete from holder_tiers`;
  const upgrades = Array.from({ length: MAX_UPGRADES + 1 }, (_, count) => count);
  await call.insert(
    'items',
    buildings.map((item) => ({ ...item, worth: upgrades.map((count) => buildingWorth(item, count)) })),
  );
  await call.insert(
    'car_models',
    vehicles.map((model, index) => ({ ...model, sort: 10 * (index + 1) })),
  );
  await call.insert(
    'levels',
    levels.map(([worth], index) => ({ level: index + 1, worth })),
  );
  await call.insert(
    'holder_tiers',
    TIERS.map(({ hold }, index) => ({ tier: index + 1, hold })),
  );
});

/** Logo frames for new clans. */
const FRAMES = [...CLTIERS].flatMap(([frame, level]) => (level === 1 ? frame : []));

export const firstCity = once(async (call) => {
  const city = foundCity(SEED);
  await call.insert(
    'clans',
    city.clans.map(({ name, tag, motto, emblem, district }, index) => ({
      name,
      tag,
      motto,
      logo: { s: CLSHAPES[index % CLSHAPES.length], t: FRAMES[index % FRAMES.length], g: emblem },
      hq: district?.hq ?? 0,
      hq_level: district?.hqLevel ?? 0,
      block: district?.block,
    })),
  );
  const clans = await call.all<{ id: number; tag: string }>`select id, tag from clans`;
  const clanIds = new Map(clans.map(({ id, tag }) => [tag, id]));

  const ids = new Map([[CITY_ACCOUNT, randomUUID()]]);
  for (const { handle } of city.neighbours) ids.set(handle, randomUUID());
  await call.insert('players', [
    { id: ids.get(CITY_ACCOUNT), handle: CITY_ACCOUNT, is_bot: false, balance: 0, created_at: call.now },
    ...city.neighbours.map(({ handle, isBot, balance, clan, joinedDaysAgo }) => ({
      id: ids.get(handle),
      handle,
      is_bot: isBot,
      balance,
      clan: clan && clanIds.get(clan),
      created_at: new Date(call.now.getTime() - joinedDaysAgo * DAY),
    })),
  ]);
  await call.insert(
    'ledger',
    city.neighbours.map(({ handle, balance }) => ({
      player: ids.get(handle),
      at: call.now,
      kind: 'savings',
      delta: balance,
    })),
  );

  await call.insert(
    'plots',
    city.plots.map(({ x, y, owner, item, upgrades, paid }) => ({
      x,
      y,
      owner: ids.get(owner),
      land: worthOfLand({ x, y }),
      paid,
      item,
      upg: upgrades,
      rent_from: itemByCode.get(item)?.kind === 'biz' ? call.now : null,
    })),
  );
  await call.insert(
    'vehicles',
    city.vehicles.map(({ owner, model, at }) => ({
      owner: ids.get(owner),
      model,
      paid: vehicles.find(({ code }) => code === model)?.cost,
      ...at,
    })),
  );
});
