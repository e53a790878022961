import { korlGoods } from '../../../backend/content/shops/korl-goods.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { HQ_RENT } from '../../../records/clans/own-clan.ts';
import { FLOORS, houseComfort, ROOFS, WALLS } from '../../../records/houses/painted-houses.ts';
import { coinsFromBonus } from '../../../records/rent.ts';
import { isOrdinary } from '../../../vobblehall/features/building/catalogue.ts';
import { itemOf } from '../../../vobblehall/features/land/building-rules.ts';
import { gainBeside, gainOf, lossBy, rentOn } from '../../../vobblehall/features/land/gains.ts';
import { nextUpgrade } from '../../../vobblehall/features/land/next-upgrade.ts';
import { XM, xAdds } from '../../../vobblehall/features/players/shop/korl-goods.ts';
import { ZEZO } from '../../../vobblehall/map/state.ts';
import { asSent, at } from '../state.ts';
import { testPromises } from './check.ts';
import { inOrder, measureIncrease } from './rent-increase.ts';

testPromises(
  {
    async 'a building'({ plot, me, player, one }) {
      const lifts = ({ kind, perk, svc }: CatalogItem) => kind !== 'biz' && (perk || svc);
      const item = one(ZEZO.items.filter((each) => lifts(each) && isOrdinary(each) && each.lvl <= me.level));
      const get = () => player.empire_build({ ...at(plot), p_item: item.code });
      const comfort = item.kind === 'home' && gainOf(item, plot);
      return {
        promised: comfort || gainBeside(item, plot),
        get,
        ...(await measureIncrease(player, me, !comfort)),
      };
    },

    async 'a shop'({ plot, me, player, one }) {
      const item = one(
        ZEZO.items.filter((each) => each.kind === 'biz' && isOrdinary(each) && each.lvl <= me.level),
      );
      const get = () => player.empire_build({ ...at(plot), p_item: item.code });
      const measure = () => player.empire_rate({ px: plot.x, py: plot.y });
      return { promised: rentOn(item, plot), get, measure, within: 1 };
    },

    async 'a level of the clan house'({ me, player, city, own }) {
      const get = () =>
        city.atomic(async (call) => {
          const clan = await call.one`update clans set hq_level = hq_level + 1
            where id = (select clan from players where id = ${player.id}) returning id`;
          if (clan) return;
          await call.all`with founded as (
              insert into clans (name, tag, logo, hq_level) values (${player.id}, ${player.id}, '{}', 1) returning id
            ) update players set clan = founded.id from founded where players.id = ${player.id}`;
        });
      const measure = async () => (await player.empire_me()).rent - me.rent;
      return { promised: coinsFromBonus(HQ_RENT, me), get, measure, within: own.length + 2 };
    },

    async 'a designed house'({ plot, me, player, one }) {
      const g = 'r'.repeat(one([4, 30, 60])).padEnd(64, '.');
      const design = { g, f: one(FLOORS), w: one(WALLS), r: one(ROOFS) };
      const get = () => player.empire_build_custom({ ...at(plot), p_design: design, p_seen: {} });
      const promised = gainOf({ ...itemOf('custom'), perk: houseComfort(design) }, plot);
      return { promised, get, ...(await measureIncrease(player, me)) };
    },

    async 'a booster'({ me, player, one, city }) {
      XM.d = asSent(await player.empire_x_all());
      const { code, bonus_bp } = one(korlGoods.filter(({ kind }) => kind === 'boost' || kind === 'ride'));
      const get = () =>
        city.atomic((call) => call.insert('korl_goods', [{ player: player.id, code, at: call.now }]));
      return { promised: xAdds({ bonus_bp }) / 100, get, ...(await measureIncrease(player, me)) };
    },

    async 'the smoke of industry'({ plot, me, player, one }) {
      const smokes = ({ svc, radius }: CatalogItem) => svc === 'industry' && radius;
      const item = one(ZEZO.items.filter((each) => smokes(each) && isOrdinary(each)));
      if (!item) return;
      const get = () => player.empire_build({ ...at(plot), p_item: item.code });
      return { promised: lossBy(item, plot), get, ...(await measureIncrease(player, me, true, true)) };
    },

    async 'an upgrade while somebody works there'({ player, one, city }) {
      const shop = one(Object.values(ZEZO.map).filter(nextUpgrade));
      if (!shop) return;
      const { x: px, y: py, upg } = shop;
      const usual = await player.empire_rate({ px, py });
      await city.atomic(
        (call) => call.all`insert into shifts (building, at, worker, lifts)
          select building, ${call.now}, owner, true from plots where x = ${px} and y = ${py}`,
      );
      ZEZO.me = asSent(await player.empire_me());
      const p_upg = (upg ?? 0) + 1;
      const measure = async () => {
        await city.atomic((call) => call.all`delete from shifts`);
        return (await player.empire_rate({ px, py })) - usual;
      };
      const get = () => player.empire_upgrade({ ...at(shop), p_upg });
      return { promised: nextUpgrade(shop)?.rent ?? 0, get, measure, within: 1 };
    },
  },
  inOrder,
);
