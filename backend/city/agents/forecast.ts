/** What a player's rents would be with something more in the city. */
import { missingKorl } from '../../../records/buildings.ts';
import type { Damage } from '../../../records/damage.ts';
import { zoneXY } from '../../../records/plots.ts';
import { comfort } from '../../../records/rent.ts';
import { apart, type Building, type Surroundings, surroundingsOf } from '../../../records/surroundings.ts';
import { catalogue } from '../economy/catalogue.ts';
import { levelOf } from '../economy/levels.ts';
import { ownersRent } from '../economy/markets/partners.ts';
import { dailyRent, type Owner, STARTER_DAYS, starterBoost } from '../economy/rent.ts';
import type { Effects } from '../hall/ordinance.ts';
import type { Designed } from '../plots/buildings.ts';
import { keyOf, type Point } from '../plots/ground.ts';

/** Farther than this no building reaches. */
const REACH = Math.max(...catalogue.map(({ radius, size }) => radius + size));

export interface OwnPlot extends Point, Partial<Designed> {
  item: string | null;
  upg: number;
  damage?: Damage;
  /** Its repair costs nothing. */
  insured?: boolean | null;
  /** How much more its land counts in the empire once something stands there. */
  rise?: number;
  /** A move has been found for it: building takes its time, so the next one has to wait. */
  isBusy?: true;
}

/** What the rent on one of the client's plots depends on, beside what stands there. */
export interface RentTerms extends Point {
  upg: number;
  /** What partners get of its rent, in per cent. */
  shared: number;
  /** It has stood since the empire was small, and keeps the boost of that time. */
  isEarly: boolean;
}

export interface Client {
  id: string;
  clan: Building['clan'];
  level: number;
  /** What the empire is worth. */
  worth: number;
  coins: number;
  /** How much $KORL they hold. */
  hold: number;
  /** The single plots that may be changed: nothing is for sale, being built or under a deed. */
  plots: OwnPlot[];
  /** Of all plots. */
  terms: RentTerms[];
  /** Without the comfort of their homes and the starter boost. */
  owner: Owner;
}

interface Change {
  /** One more building. */
  built?: Building;
  /** One more upgrade. */
  raised?: Point;
  /** What the empire is worth then. */
  worth?: number;
}

/** Finds what all shops of the client bring them a day once their first week is over, also after a change. */
export function rentsOf(
  { id, hold, owner, worth: worthNow, terms }: Client,
  buildings: Building[],
  order: Effects = {},
) {
  const termsOf = new Map(terms.map((each) => [keyOf(each), each]));
  const own = buildings.filter((building) => building.owner === id);
  const homes = own.filter(({ item }) => item.kind === 'home');
  const known = new Map<string, Building[]>();
  const around = (place: Point) => {
    const near = known.get(keyOf(place)) ?? buildings.filter((other) => apart(place, 1, other, 1) <= REACH);
    known.set(keyOf(place), near);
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
      const isNear = built && apart(shop, 1, built, 1) <= REACH;
      return rentOf(shop, isNear ? surroundingsOf(shop, [...near, built], order) : surroundings);
    });
    if (built && paysRent(built)) rents.push(rentOf(built, surroundingsOf(built, around(built), order)));
    return Math.round(rents.reduce((sum, rent) => sum + rent, 0));
  };
}
