import type { HouseDesign } from '../../../records/houses/house-design.ts';
import { rentFromHomes } from '../../../records/worlds/lakes/life.ts';
import { rentBonus } from '../../define.ts';

/** Whoever lives well at Korl Lakes earns more in the city. The land below the house was bought for $KORL. */
export const lakeHomeRent = rentBonus({
  async share(call, { id }) {
    const homes = await call.all<{
      design: HouseDesign | null;
    }>`select design from lake_lots where owner = ${id}`;
    return rentFromHomes(homes.map(({ design }) => design));
  },
  isBought: true,
});
