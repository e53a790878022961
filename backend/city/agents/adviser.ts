/**
 * Finds the moves that bring a player the most, for agents for hire.
 * A move is rated by the rent that it adds in two months, minus its price.
 */
import {
  canUpgrade,
  MAX_UPGRADES,
  missingKorl,
  NOT_FOR_SALE,
  needsRoad,
  suitsZone,
  upgradeCost,
} from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { repairCost } from '../../../records/damage.ts';
import type { Building } from '../../../records/surroundings.ts';
import { catalogue, itemByCode } from '../economy/catalogue.ts';
import { SMALL_EMPIRE } from '../economy/rent.ts';
import type { Effects } from '../hall/ordinance.ts';
import { itemOn } from '../plots/buildings.ts';
import { isBesideStreet, keyOf, type Point } from '../plots/ground.ts';
import { type Client, rentsOf } from './forecast.ts';

const PAYBACK_DAYS = 60;
/** Players with almost no coins save for this much first. */
const MIN_SAVINGS = 1000;

export interface Town {
  /** All open buildings around the client's plots, including their own. */
  buildings: Building[];
  order?: Effects;
  /** The keys of roads that players have built. */
  roads: { has(key: string): boolean };
  /** Land that the client can buy. `rise` is what it then adds to their net worth. */
  forSale: (Point & { price: number; rise: number })[];
}

export type Subject = 'shop' | 'home' | 'service' | 'decoration' | 'upgrade' | 'repair' | 'ruin' | 'land';

export interface Move extends Point {
  type: 'build' | 'upgrade' | 'repair';
  subject: Subject;
  item: CatalogItem;
  /** Includes the price of the land. */
  cost: number;
  land: number;
  /** The increase of all rents together, in coins a day. */
  gain: number;
  /** The client's net worth after the move. */
  worth: number;
}

function subjectOf({ kind, svc }: CatalogItem): Subject {
  if (kind !== 'deco') return kind === 'home' ? 'home' : 'shop';
  return svc ? 'service' : 'decoration';
}

function canBuildAt(item: CatalogItem, point: Point, { roads }: Town) {
  if (!suitsZone(item, point.x, point.y)) return false;
  return !needsRoad(item) || isBesideStreet([point], roads);
}

/** Only buildings of one plot. Larger ones have their own card on the page. */
function buildableItems({ level, hold }: Client) {
  return catalogue.filter((item) => {
    const { code, size, lvl, cost } = item;
    const isForSale = lvl < NOT_FOR_SALE && cost > 0 && code !== 'custom';
    return isForSale && size === 1 && lvl <= level && !missingKorl(item, hold);
  });
}

function buildMoves(
  client: Client,
  town: Town,
  plots: (Point & { price?: number; rise?: number })[],
): Move[] {
  const rents = rentsOf(client, town.buildings, town.order);
  const today = rents();
  return plots.flatMap(({ x, y, price = 0, rise = 0 }) =>
    buildableItems(client)
      .filter((item) => item.cost + price <= client.coins && canBuildAt(item, { x, y }, town))
      .map((item) => {
        const built = { x, y, item, owner: client.id, clan: client.clan };
        const kind = subjectOf(item);
        // Under decorations, land only counts what was paid for it.
        const worth = client.worth + item.cost + (kind === 'decoration' ? price : rise);
        const gain = rents({ built, worth }) - today;
        const subject = price ? 'land' : kind;
        return { x, y, type: 'build', subject, item, cost: item.cost + price, land: price, gain, worth };
      }),
  );
}

function upgradeMoves(client: Client, town: Town): Move[] {
  const rents = rentsOf(client, town.buildings, town.order);
  const today = rents();
  return client.plots.flatMap((plot): Move[] => {
    const item = itemByCode.get(plot.item ?? '');
    if (!item || !canUpgrade(item) || plot.damage || plot.isBusy || plot.upg >= MAX_UPGRADES) return [];
    const cost = upgradeCost(item, plot.upg);
    const worth = client.worth + cost;
    const gain = rents({ raised: plot, worth }) - today;
    const { x, y } = plot;
    return [{ x, y, type: 'upgrade', subject: 'upgrade', item, cost, land: 0, gain, worth }];
  });
}

/** Repairs come first. The other moves are planned as if those were done and paid. */
export function movesFor(client: Client, town: Town, subjects: Subject[], most: number): Move[] {
  const broken = subjects.includes('repair') ? repairs(client, town) : [];
  let state: [Client, Town] = [client, town];
  for (const move of broken) state = applyMove(...state, move);
  return [...broken, ...bestMoves(...state, subjects, most)];
}

/** Begins with the repair that brings back the most rent. */
export function repairs(client: Client, town: Town): Move[] {
  const rents = rentsOf(client, town.buildings, town.order);
  const today = rents();
  const moves = client.plots.flatMap((plot): Move[] => {
    const item = itemOn(plot);
    if (!item || !plot.damage) return [];
    const { x, y } = plot;
    const cost = plot.insured ? 0 : repairCost(item, plot.damage);
    const gain = rents({ built: { x, y, item, owner: client.id, clan: client.clan } }) - today;
    const subject = gain > 0 ? 'repair' : 'ruin';
    return [{ x, y, type: 'repair', subject, item, cost, land: 0, gain, worth: client.worth }];
  });
  return moves.sort((one, other) => other.gain - one.gain);
}

export function profitOf({ gain, cost }: Move) {
  return PAYBACK_DAYS * gain - cost;
}

/** Picks the best move again and again, until the coins run out. */
export function bestMoves(client: Client, town: Town, subjects: Subject[], most: number): Move[] {
  if (most < 1 || client.coins <= 0 || !subjects.length) return [];
  const empty = client.plots.filter(({ item }) => item === null);
  const found = [
    ...(subjects.includes('land') ? buildMoves(client, town, town.forSale) : []),
    ...buildMoves(client, town, empty),
    ...upgradeMoves(client, town),
  ].filter((move) => subjects.includes(move.subject) && move.cost <= client.coins);
  const best = found.reduce<Move | undefined>(
    (first, move) => (profitOf(move) > (first ? profitOf(first) : 0) ? move : first),
    undefined,
  );
  if (!best) return [];
  return [best, ...bestMoves(...applyMove(client, town, best), subjects, most - 1)];
}

/** The nearest worthwhile move that the client can't afford yet. */
export function moveToSaveFor(client: Client, town: Town, subjects: Subject[]) {
  const start = Math.max(client.coins, MIN_SAVINGS);
  for (const times of [1.5, 2, 4, 8]) {
    const [move] = bestMoves({ ...client, coins: times * start }, town, subjects, 1);
    if (move) return move;
  }
}

function applyMove(
  client: Client,
  town: Town,
  { x, y, type, item, cost, land, worth }: Move,
): [Client, Town] {
  const isHere = (point: Point) => point.x === x && point.y === y;
  const plots = client.plots.map((plot) => {
    if (!isHere(plot)) return plot;
    const { damage: _, ...sound } = plot;
    return { ...sound, item: item.code, isBusy: true as const };
  });
  // Shops that stand when an empire outgrows the starter boost keep it.
  const isOutgrown = client.worth < SMALL_EMPIRE && worth >= SMALL_EMPIRE;
  const standing = new Set(town.buildings.map(keyOf));
  const terms = client.terms.map((term) => ({
    ...term,
    upg: term.upg + (type === 'upgrade' && isHere(term) ? 1 : 0),
    isEarly: term.isEarly || (isOutgrown && standing.has(keyOf(term))),
  }));
  if (land) {
    plots.push({ x, y, item: item.code, upg: 0, isBusy: true });
    terms.push({ x, y, upg: 0, shared: 0, isEarly: false });
  }
  const built = { x, y, item, owner: client.id, clan: client.clan };
  return [
    { ...client, coins: client.coins - cost, worth, plots, terms },
    {
      ...town,
      buildings: type === 'upgrade' ? town.buildings : [...town.buildings, built],
      // The next plot costs more, but its price isn't known here.
      forSale: land ? [] : town.forSale,
    },
  ];
}
