import { PALACE, type Palaces } from '../../../../records/wallet/deeds.ts';
import { pkFits, pkGrid } from '../../../../records/worlds/zire-vivi/ground.ts';
import { payOutRent } from '../../../city/coins/rents.ts';
import { palaceInCity, palaceInPark, payOutPark } from '../../../city/palace.ts';
import { byCode, itemsIn, openPark, parkItem, place, updatePark } from '../../../city/park/parks.ts';
import { takeDown } from '../../../city/plots/take-down.ts';
import { int, need, proc, reads } from '../../../define.ts';
import { heldTokens, walletOf } from './deeds.ts';

/** The ten palaces, and the income of the player's own one. */
export const empire_landmark = reads({}, async (call, _, settings): Promise<Palaces> => {
  const { me, wallet } = await walletOf(call);
  const tokens = await heldTokens(call, 'palaces');
  const prices = await call.one<{
    avax: string;
    korl: string;
  }>`select avax::text, korl::text from palace_prices`;
  const { avax = '0', korl = '0' } = prices ?? {};
  const earned =
    me &&
    (await call.one<{ coins: number }>`select coalesce(sum(delta), 0)::bigint as coins from ledger
      where player = ${me.id} and kind = 'palace'`);
  const inCity = me && (await palaceInCity(call, me));
  const in_park = me !== undefined && (await palaceInPark(call, me));
  return {
    contract: settings.palaces,
    sale_open: avax !== '0' || korl !== '0',
    minted: tokens.length,
    price_avax: avax,
    price_korl: korl,
    own: tokens.filter(({ holder }) => holder === wallet).length,
    placed: inCity ? { x: inCity.x, y: inCity.y } : null,
    in_park,
    boost: Boolean(inCity) || in_park,
    earned: earned?.coins ?? 0,
    wallet,
    tokens: tokens.map(({ token, holder, handle, price }) => ({
      id: token,
      owner: holder,
      handle: handle ?? '',
      list_wei: price ?? '0',
      mine: holder === wallet,
    })),
  };
});

/** Places the player's palace in their park for free, or moves it there from the city. */
export const empire_landmark_place = proc({ p_x: int, p_y: int }, async (call, { p_x: x, p_y: y }) => {
  const me = await call.me();
  const { wallet } = await walletOf(call);
  const tokens = await heldTokens(call, 'palaces');
  need(
    tokens.some(({ holder }) => holder === wallet),
    'no_palace',
  );
  need(!(await palaceInPark(call, me)), 'palace_placed');
  const item = parkItem(PALACE);
  need(pkFits(item, x, y, pkGrid(await itemsIn(call, me), byCode)), 'no_space');
  const inCity = await palaceInCity(call, me);
  // Pays out earlier income without the palace's bonus.
  if (inCity) await takeDown(call, inCity);
  else {
    await payOutRent(call, me);
    await payOutPark(call, me);
  }
  const park = await openPark(call, me);
  await place(call, me, { item, at: [x, y], paid: 0 });
  await updatePark(call, park);
  return true;
});
