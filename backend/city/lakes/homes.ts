import type { HouseDesign } from '../../../records/houses/house-design.ts';
import { rentFromHomes } from '../../../records/worlds/lakes/life.ts';
import { type Player, type Reading, rentBonus } from '../../define.ts';

interface Lot {
  design: HouseDesign | null;
  own_design: HouseDesign | null;
  spent: number;
}

/** The best house counts, even while a placed work covers it. */
export async function rentOfHomes(call: Reading, { id }: Player) {
  const lots = await call.all<Lot>`select design, own_design, spent from lake_lots where owner = ${id}`;
  return rentFromHomes(
    lots.flatMap(({ design, own_design, spent }) => [
      { design, spent },
      { design: own_design, spent },
    ]),
  );
}

/** Counts as bought, as the land was paid for in $KORL. */
export const lakeHomeRent = rentBonus({ share: rentOfHomes, isBought: true });
