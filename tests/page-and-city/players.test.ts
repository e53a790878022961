import { gemStyles } from '../../backend/content/shops/gem-styles.ts';
import { whyNotPay } from '../../vobblehall/features/land/new-land/paying.ts';
import { choicesFor } from '../../vobblehall/features/players/build-partners/building-for-friends.ts';
import { hasTarget, targetsOf } from '../../vobblehall/features/players/styles/targets.ts';
import { tileAt } from '../../vobblehall/map/plots/grid.ts';
import { ZEZO } from '../../vobblehall/map/state.ts';
import { compare } from './compare.ts';
import { at, createOther, type Setup } from './state.ts';

/** Another player's empty plot on which the player may build. */
const site = { x: 49, y: 50 };
let friend = '';

/** The player has gems, styles and maybe a car. */
const live: Setup = async (city, { id: player }, { is, one }) => {
  const { other, handle } = await createOther(city, one(['lemonade', 'korltower']));
  friend = handle;
  await city.atomic(async (call) => {
    await call.all`delete from plots where x = ${site.x} and y = ${site.y}`;
    await call.insert('plots', [{ ...site, owner: other.id, land: 9_000, paid: 2_000 }]);
    await call.insert('build_partners', [{ player: other.id, partner: player, since: call.now }]);
    await call.all`update players set gems = ${one([0, 3, 50])} where id = ${player}`;
    const owned = gemStyles.filter(() => is(0.3));
    await call.insert(
      'owned_styles',
      owned.map(({ code, gems }) => ({ player, code, gems, at: call.now })),
    );
    if (is(0.3)) await call.insert('vehicles', [{ owner: player, model: 'sedan', paid: 900 }]);
  });
};

compare(
  {
    async empire_build_for({ player, one }) {
      const tile = tileAt(site.x, site.y);
      if (!tile) return;
      Object.assign(ZEZO, { sel: site, world: 0 });
      const most = (await player.empire_may_give({ p_to: friend })) ?? Number.POSITIVE_INFINITY;
      const item = one(choicesFor(tile));
      return [item.cost > most || whyNotPay(item.cost), { ...at(site), p_item: item.code }];
    },
    empire_cos_buy({ me, one }) {
      const { gems = 0, owned = [] } = me.perks ?? {};
      const style = one(gemStyles.filter(({ code }) => !owned.includes(code)));
      return [gems < style.gems, { p_code: style.code }];
    },
    empire_cos_apply({ me, one }) {
      const owned = gemStyles.filter(({ code }) => me.perks?.owned?.includes(code));
      if (!owned.length) return;
      const style = one(owned);
      const targets = targetsOf(me);
      const { building, car } = targets;
      const place = { p_x: building?.x ?? null, p_y: building?.y ?? null, p_car: car?.id ?? null };
      return [!hasTarget(style, targets), { p_kind: style.kind, p_code: style.code, ...place }];
    },
  },
  live,
);
