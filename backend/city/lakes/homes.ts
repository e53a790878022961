import type { HouseDesign } from '../../../records/houses/house-design.ts';
import { rentFromHomes } from '../../../records/worlds/lakes/life.ts';
import { rentBonus } from '../../define.ts';

/** Whoever lives well at Korl Lakes earns more in the city. The land below the house was bought for $KORL. */
export const lakeHomeRent = rentBonus({
  async share(call, { id }) {
    return rentFromHomes(
      await call.all<{
        design: HouseDesign | null;
        spent: number;
      }>`select design, spent from lake_lots where owner = ${id}`,
    );
  },
  isBought: true,
});
