import type { HouseDesign } from '../../../records/houses/house-design.ts';
import { rentFromHomes } from '../../../records/worlds/lakes/life.ts';
import { type Player, type Reading, rentBonus } from '../../define.ts';

interface Lot {
  design: HouseDesign | null;
  own_design: HouseDesign | null;
  spent: number;
}

/** What the best house of a player adds to all their rent, also while it waits below a work that they have placed. */
export async function rentOfHomes(call: Reading, { id }: Player) {
  const lots = await call.all<Lot>`select design, own_design, spent from lake_lots where owner = ${id}`;
  return rentFromHomes(
    lots.flatMap(({ design, own_design, spent }) => [
      { design, spent },
      { design: own_design, spent },
    ]),
  );
}

/** Whoever lives well at Korl Lakes earns more in the city. The land below the house was bought for $KORL. */
export const lakeHomeRent = rentBonus({ share: rentOfHomes, isBought: true });
