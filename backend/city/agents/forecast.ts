/** Predicts a player's rents after a change in the city. */
import { missingKorl } from '../../../records/buildings.ts';
import type { Damage } from '../../../records/damage.ts';
import { zoneXY } from '../../../records/plots.ts';
import { comfort } from '../../../records/rent.ts';
import {
  type Building,
  edgeDistance,
  type Surroundings,
  surroundingsOf,
} from '../../../records/surroundings.ts';
import { catalogue } from '../economy/catalogue.ts';
import { levelOf } from '../economy/levels.ts';
import { ownersRent } from '../economy/markets/partners.ts';
import { dailyRent, type RentModifiers, STARTER_DAYS, starterBoost } from '../economy/rent.ts';
import type { Effects } from '../hall/ordinance.ts';
import type { CustomDesign } from '../plots/buildings.ts';
import { keyOf, type Point } from '../plots/ground.ts';

/** The furthest that a building affects others, in plots. */
const MAX_REACH = Math.max(...catalogue.map(({ radius, size }) => radius + size));

export interface OwnPlot extends Point, Partial<CustomDesign> {
  item: string | null;
  upg: number;
  damage?: Damage;
  insured?: boolean | null;
  /** The increase of its land's worth once something stands there. */
  rise?: number;
  /** Used by another move. Building takes time, so the next one has to wait. */
  isBusy?: true;
}

/** Affects the rent on a plot, apart from its building. */
export interface RentTerms extends Point {
  upg: number;
  /** The partners' part, in per cent. */
  shared: number;
  /** Keeps the boost of small empires. */
  isEarly: boolean;
}

export interface Client {
  id: string;
  clan: Building['clan'];
  level: number;
  worth: number;
  coins: number;
  /** $KORL in the client's wallet. */
  hold: number;
  /** Only single plots that aren't for sale, under construction or tied to a deed. */
  plots: OwnPlot[];
  /** For all plots of the client. */
  terms: RentTerms[];
  /** Bonuses, without the comfort of homes and the starter boost. */
  owner: RentModifiers;
}

interface Change {
  built?: Building;
  /** A shop that gets one more upgrade. */
  raised?: Point;
  worth?: number;
}

/** Returns a function for the daily rent of all shops, now or after a change. Ignores the boost of the first week. */
export function rentsOf(
  { id, hold, owner, worth: worthNow, terms }: Client,
  buildings: Building[],
  order: Effects = {},
) {
  const termsOf = new Map(terms.map((each) => [keyOf(each), each]));
  const own = buildings.filter((building) => building.owner === id);
  const homes = own.filter(({ item }) => item.kind === 'home');
  const cached = new Map<string, Building[]>();
  const around = (place: Point) => {
    const near =
      cached.get(keyOf(place)) ?? buildings.filter((other) => edgeDistance(place, 1, other, 1) <= MAX_REACH);
    cached.set(keyOf(place), near);
    return near;
  };
  const paysRent = ({ item }: Building) => item.kind === 'biz' && !missingKorl(item, hold);
  const shops = own.filter(paysRent).map((shop) => {
    const near = around(shop);
    return { shop, near, surroundings: surroundingsOf(shop, near, order) };
  });

  return ({ built, raised, worth = worthNow }: Change = {}) => {
    const lived = built?.item.kind === 'home' ? [...homes, built] : homes;
    const perks = lived.map(({ x, y, item }) => ({ perk: item.perk, place: zoneXY(x, y) }));
    const bonuses = [...owner.bonuses, comfort(perks, levelOf(worth))];
    const rentOf = (shop: Building, surroundings: Surroundings) => {
      const { upg = 0, shared = 0, isEarly = false } = termsOf.get(keyOf(shop)) ?? {};
      const isRaised = raised && keyOf(raised) === keyOf(shop);
      const size = isEarly ? 0 : shop === built ? worth : worthNow;
      const factors = [...owner.factors, starterBoost(STARTER_DAYS, size)];
      const rent = dailyRent(shop.item, upg + (isRaised ? 1 : 0), surroundings, { bonuses, factors });
      return ownersRent(rent, [shared]);
    };
    const rents = shops.map(({ shop, near, surroundings }) => {
      const isNear = built && edgeDistance(shop, 1, built, 1) <= MAX_REACH;
      return rentOf(shop, isNear ? surroundingsOf(shop, [...near, built], order) : surroundings);
    });
    if (built && paysRent(built)) rents.push(rentOf(built, surroundingsOf(built, around(built), order)));
    return Math.round(rents.reduce((sum, rent) => sum + rent, 0));
  };
}
