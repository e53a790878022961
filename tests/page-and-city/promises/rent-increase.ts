/** Measures how much the player's rents have increased, in per cent of a rent without bonuses. */
import type { Caller } from '../../../backend/testing/city.ts';
import type { MeRecord } from '../../../records/city.ts';
import { placeBonus } from '../../../records/rent.ts';
import { surroundingsOf } from '../../../records/surroundings.ts';
import { buildings, mayorsOrder } from '../../../vobblehall/features/land/gains.ts';
import { myKey } from '../../../vobblehall/map/plots/identity.ts';
import type { Setup } from '../state.ts';

/** A shop that is only affected by bonuses for all shops. */
const FAR_SHOP = { x: 52, y: 52 };

/** No building is damaged or unfinished, and there are coins for everything. */
export const inOrder: Setup = (city, { id: owner }) =>
  city.atomic(async (call) => {
    await call.all`update plots set damaged_at = null, damage_kind = null, works = null, ready_at = null
      where owner = ${owner}`;
    await call.all`update players set balance = 50000000, earned = 5000000 where id = ${owner}`;
    await call.all`delete from plots where x = ${FAR_SHOP.x} and y = ${FAR_SHOP.y}`;
    const shop = { ...FAR_SHOP, owner, land: 9_000, paid: 2_000, item: 'ck_spire' };
    await call.insert('plots', [{ ...shop, rent_from: call.now }]);
  });

/** Coins per day of the player's shops, with the bonuses at their place. */
function ratesOf(player: Caller) {
  const own = buildings().filter(({ item, owner }) => item.kind === 'biz' && owner === myKey());
  return Promise.all(
    own.map(async (shop) => ({
      isFar: shop.x === FAR_SHOP.x && shop.y === FAR_SHOP.y,
      place: placeBonus(shop.item, surroundingsOf(shop, buildings(), mayorsOrder())),
      rate: await player.empire_rate({ px: shop.x, py: shop.y }),
    })),
  );
}

/**
 * Measures a rent increase in per cent, within a tolerance: of a remote shop, which only general bonuses reach, or with
 * `isForOne` of the nearby shop that changes most.
 */
export async function measureIncrease(player: Caller, { bonus }: MeRecord, isForOne = false, isLoss = false) {
  const before = await ratesOf(player);
  // Rents are whole coins, which matters for small shops.
  const within = isForOne ? 0.5 : 0.05;
  const measure = async () => {
    const after = await ratesOf(player);
    const gains = before.flatMap(({ rate, place, isFar }, index) => {
      const more = (100 * ((after[index]?.rate ?? 0) - rate)) / rate;
      return rate && isFar !== isForOne ? (isLoss ? -more : more) * (1 + (isForOne ? place : bonus)) : [];
    });
    return Math.max(0, ...gains);
  };
  return { measure, within };
}
