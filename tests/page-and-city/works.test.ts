import { limitedBuildings } from '../../backend/city/economy/limited-buildings.ts';
import type { VoxelText } from '../../records/creations/voxels.ts';
import { ownParcel } from '../../vobblehall/features/creations/on-maps/own-parcels.ts';
import { whyNoShop } from '../../vobblehall/features/creations/on-maps/placing.ts';
import { selSite } from '../../vobblehall/features/land/building-rules.ts';
import { whyNotRent } from '../../vobblehall/features/markets/limited-screen.ts';
import { ZEZO } from '../../vobblehall/map/state.ts';
import { compare } from './compare.ts';
import { at, createOther, type Setup } from './state.ts';

const vox: VoxelText = { s: [16, 16, 44], p: [['#e84142', 'matte']], d: 'a256' };
let work = { id: 0, size: 2 as 2 | 3 };
/** A limited building that another player rents out. */
let toLet = { id: 0, code: '' };

/** The player has a café of their own design, and a limited building. */
const live: Setup = async (city, { id: player }, { one }) => {
  const { other } = await createOther(city);
  const size = one([2, 2, 3] as const);
  const data = { cat: 'building', vox, sm: 'soft', fp: size, fn: 'cafe' };
  const address = `0x${player}`;
  await city.atomic(async (call) => {
    await call.insert('wallets', [{ player, address, is_korl: false, dollars: 0 }]);
    const creation = await call.one<{ id: number; token: number }>`insert into creations
      (creator, kind, name, data, card, picture, made_at, token)
      values (${player}, 'nft', 'Café', ${data}, '{}', '', ${call.now}, (select coalesce(max(token), 0) + 1 from creations))
      returning id, token`;
    await call.insert('tokens', [
      { contract: 'creations', token: creation?.token, holder: address, block: 1 },
    ]);
    work = { id: Number(creation?.id), size };
    const editionFor = (owner: string, code: string) => call.one<{
      id: number;
    }>`insert into editions (code, serial, owner)
      select ${code}, coalesce(max(serial), 0) + 1, ${owner} from editions where code = ${code} returning id`;
    await editionFor(player, one(limitedBuildings).code);
    const { code } = one(limitedBuildings);
    const edition = await editionFor(other.id, code);
    await call.insert('wallets', [
      { player: other.id, address: `0x${other.id}`, is_korl: false, dollars: 0 },
    ]);
    const offer = { seller: other.id, kind: 'rent', price: 100, days: 3, listed_at: call.now };
    toLet = { id: 1_000_000 + Number(edition?.id), code };
    await call.insert('edition_listings', [{ ...offer, id: toLet.id, edition: edition?.id }]);
  });
};

compare(
  {
    empire_cr_place_tiles({ plot }) {
      const { id, size } = work;
      if (plot.item) return;
      const square = ownParcel(plot, size);
      const order = { id, kind: 'nft', name: 'Café', sizes: [size], isShop: true } as const;
      const p_plain = square && Boolean(whyNoShop(order, square));
      return [!square, { ...at(square ?? plot), p_id: id, p_size: size, p_plain }];
    },
    empire_ed_place({ me }) {
      const [edition] = me.editions ?? [];
      const site = selSite();
      // Players only learn about valid places when they choose a plot.
      const refusals = ['no_road', 'wrong_zone', 'industry_zone', 'house_zone'];
      return edition && site && [false, { p_id: edition.id, ...at(site) }, ...refusals];
    },
    async empire_korl_intent({ city }) {
      const titles = await city.atomic(
        (call) => call.all<{ handle: string; title: string }>`select handle, title from page.empire_titles`,
      );
      ZEZO.titles = new Map(titles.map(({ handle, title }) => [handle.toLowerCase(), title]));
      const { id, code } = toLet;
      // Only the server knows how many gifts the owner may still receive.
      return [whyNotRent(limitedBuildings, code), { p_kind: 'rent', p_listing: id }, 'play_money'];
    },
    async empire_ed_list({ player, me, one }) {
      const [edition] = me.editions ?? [];
      if (!edition) return;
      const { least, most } = await player.empire_fair_prices({ p_kind: 'edition', p_id: edition.id });
      return [false, { p_id: edition.id, p_kind: 'sale', p_price: one([least, most]) }];
    },
  },
  live,
);
