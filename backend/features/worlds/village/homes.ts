/** The homes of the Village, and what their owners can set. */
import { CITY_ACCOUNT } from '../../../../records/city.ts';
import { PROPERTY_PRICES } from '../../../../records/markets/property.ts';
import type { Avatar } from '../../../../records/town.ts';
import { bedsOf, vLots } from '../../../../records/worlds/village/layout.ts';
import type { GardenDecor, VillageHome } from '../../../../records/worlds/village/village.ts';
import { pricesFor } from '../../../city/coin-prices.ts';
import { needFairPrices } from '../../../city/coins/favours.ts';
import { isReserved } from '../../../city/coins/reservations.ts';
import { pictureAt } from '../../../city/furnishing/nft-studio/editions.ts';
import { type Home, ownHome } from '../../../city/village/homes.ts';
import { deedHomes } from '../../../content/shops/deeds.ts';
import { homeSizes } from '../../../content/village/homes.ts';
import {
  amount,
  int,
  need,
  optional,
  type Player,
  proc,
  type Reading,
  reads,
  text,
} from '../../../define.ts';
import { checkedText } from '../../players/chat/manners.ts';
import { reservationKey } from './buying-homes.ts';

const MAX_NAME_LENGTH = 40;

interface Bed {
  home: number;
  bed: number;
  crop: string;
  planted_at: Date;
  ready_at: Date;
}

interface HomeRow extends Home {
  handle: string;
  worn: Avatar;
  work: number | null;
  made_at: Date | null;
}

export const empire_village = reads({}, async (call, _, settings): Promise<VillageHome[]> => {
  const me = await call.signedInPlayer();
  const homes = await call.all<HomeRow>`select village_homes.*, handle, worn, made_at
    from village_homes join players on players.id = owner left join creations on creations.id = work
    where handle <> ${CITY_ACCOUNT}`;
  const beds = await call.all<Bed>`select home, bed, crop, planted_at, ready_at from garden_beds
    order by home, bed`;
  const decor = await decorOf(call);
  const priceOf = me && (await pricesFor(call, settings, me));
  return vLots().map((lot) => {
    const { id, village, size } = lot;
    const home = homes.find((each) => each.id === id);
    const { korl } = homeSizes[size];
    const growing = beds.filter((bed) => bed.home === id);
    return {
      id,
      village,
      size,
      beds: bedsOf(lot),
      owner: home?.handle ?? null,
      mine: home !== undefined && home.owner === me?.id,
      name: home?.name ?? null,
      ask: home?.ask ?? null,
      price: priceOf?.({ korl })?.korl ?? korl,
      deed: deedHomes.has(id),
      work: home?.work && home.made_at ? { cr: home.work, at: home.made_at.getTime() } : null,
      look: home?.worn ?? null,
      garden: growing.map(({ bed, crop, planted_at, ready_at }) => ({
        b: bed,
        c: crop,
        p: planted_at.toISOString(),
        r: ready_at.toISOString(),
      })),
      deco: decor.filter(({ garden }) => garden === id).map(({ garden: _, ...piece }) => piece),
    };
  });
});

/** Leaves out works that are hidden after reports. */
async function decorOf(call: Reading) {
  const visible = await call.all<
    GardenDecor & { garden: number }
  >`select garden, spot as s, nft_editions.id as nft,
      name, serial, thumb
    from nft_editions join nft_works on nft_works.id = work
    where garden is not null and hidden_at is null order by garden, spot`;
  return visible.map((one) => ({ ...one, thumb: pictureAt(one.thumb) }));
}

async function needFairPrice(call: Reading, player: Player, { value }: Home, korl: number) {
  need(korl >= PROPERTY_PRICES.korl, 'bad_price');
  need(korl <= PROPERTY_PRICES.most, 'price_cap');
  need(await call.one`select player from wallets where player = ${player.id}`, 'no_wallet');
  await needFairPrices(call, player, value, { korl });
}

/** Names a home, and sets or removes its price. */
export const empire_vhome_set = proc(
  { p_home: int, p_name: optional(text), p_ask: optional(amount) },
  async (call, { p_home, p_name, p_ask }) => {
    const me = await call.me();
    const home = await ownHome(call, me, p_home);
    const name = checkedText(p_name, { most: MAX_NAME_LENGTH });
    const ask = p_ask || null;
    if (ask !== home.ask) {
      need(!home.deed, 'deed_onchain');
      need(!(await isReserved(call, reservationKey(home.id))), 'listing_busy');
      if (ask) await needFairPrice(call, me, home, ask);
    }
    await call.all`update village_homes set name = ${name}, ask = ${ask} where id = ${home.id}`;
    return true;
  },
);
