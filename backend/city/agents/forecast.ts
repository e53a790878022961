/** What a player's rents would be with something more in the city. */
import { missingKorl } from '../../../records/buildings.ts';
import type { Damage } from '../../../records/damage.ts';
import { zoneXY } from '../../../records/plots.ts';
import { comfort } from '../../../records/rent.ts';
import { apart, type Building, surroundingsOf } from '../../../records/surroundings.ts';
import { catalogue } from '../economy/catalogue.ts';
import { dailyRent, type Owner } from '../economy/rent.ts';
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
  /** A move has been found for it: building takes its time, so the next one has to wait. */
  isBusy?: true;
}

export interface Client {
  id: string;
  clan: Building['clan'];
  level: number;
  coins: number;
  /** How much $KORL they hold. */
  hold: number;
  /** The single plots that may be changed: nothing is for sale, being built or under a deed. */
  plots: OwnPlot[];
  /** Without the comfort of their homes. */
  owner: Owner;
}

/** Finds what all shops of the client bring a day, also with one building more or one upgrade more. */
export function rentsOf({ id, level, hold, owner, plots }: Client, buildings: Building[]) {
  const upgrades = new Map(plots.map((plot) => [keyOf(plot), plot.upg]));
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
    return { shop, near, surroundings: surroundingsOf(shop, near) };
  });

  return (built?: Building, raised?: Point) => {
    const lived = built?.item.kind === 'home' ? [...homes, built] : homes;
    const perks = lived.map(({ x, y, item }) => ({ perk: item.perk, place: zoneXY(x, y) }));
    const comfortable = { ...owner, bonuses: [...owner.bonuses, comfort(perks, level)] };
    const rents = shops.map(({ shop, near, surroundings }) => {
      const isNear = built && apart(shop, 1, built, 1) <= REACH;
      const isRaised = raised && keyOf(raised) === keyOf(shop);
      const upgraded = (upgrades.get(keyOf(shop)) ?? 0) + (isRaised ? 1 : 0);
      const place = isNear ? surroundingsOf(shop, [...near, built]) : surroundings;
      return dailyRent(shop.item, upgraded, place, comfortable);
    });
    if (built && paysRent(built)) {
      const upgraded = upgrades.get(keyOf(built)) ?? 0;
      rents.push(dailyRent(built.item, upgraded, surroundingsOf(built, around(built)), comfortable));
    }
    return rents.reduce((sum, rent) => sum + rent, 0);
  };
}
