import { isGround } from '../../../records/buildings.ts';
import { isWork } from '../../../records/creations/on-maps.ts';
import type { StyleKind } from '../../../records/town.ts';
import type { Perks } from '../../../records/wallet/holdings.ts';
import { ownBuilding } from '../../city/plots/buildings.ts';
import { gemStyles } from '../../content/shops/gem-styles.ts';
import {
  type Call,
  everyStart,
  int,
  need,
  oneOf,
  optional,
  type Player,
  proc,
  recordPart,
  text,
} from '../../define.ts';

export const styles = everyStart(async (call) => {
  await call.all`delete from styles`;
  await call.insert(
    'styles',
    gemStyles.map((style, sort) => ({ ...style, sort })),
  );
});

/** The player's gems, and the styles that they own and wear. */
export const ownStyles = recordPart(async (call, { id }) => {
  const perks = await call.one<Pick<Perks, 'gems' | 'owned' | 'avatar'>>`select gems, worn as avatar,
      array(select code from owned_styles where player = players.id order by at, code) as owned
    from players where id = ${id}`;
  return { perks: perks ?? {} };
});

export const empire_cos_buy = proc({ p_code: text }, async (call, { p_code: code }) => {
  const me = await call.me();
  const style = gemStyles.find((each) => each.code === code);
  need(style, 'bad_code');
  const owned = await call.one`select code from owned_styles where player = ${me.id} and code = ${code}`;
  need(!owned, 'owned');
  const paid = await call.one`update players set gems = gems - ${style.gems}
    where id = ${me.id} and gems >= ${style.gems} returning gems`;
  need(paid, 'no_gems');
  await call.insert('owned_styles', [{ player: me.id, code, at: call.now, gems: style.gems }]);
  return true;
});

/** Applies a style to the player, or to one of their buildings or cars. Without a code, removes it. */
export const empire_cos_apply = proc(
  {
    p_kind: oneOf<StyleKind>('skin', 'hat', 'shirt', 'name', 'carskin'),
    p_code: optional(text),
    p_x: optional(int),
    p_y: optional(int),
    p_car: optional(int),
  },
  async (call, { p_kind: kind, p_code: code, p_x: x, p_y: y, p_car }) => {
    const me = await call.me();
    if (code !== null) {
      const owned = await call.one`select code from owned_styles where player = ${me.id} and code = ${code}`;
      need(owned && gemStyles.some((style) => style.code === code && style.kind === kind), 'not_owned');
    }
    if (kind === 'skin') await paintBuilding(call, me, { x, y }, code);
    else if (kind === 'carskin') await paintCar(call, me, p_car, code);
    else {
      // Takes off the name colour from the Shop, which would cover this one. The player can put it on again.
      const worn = { [kind]: code, ...(kind === 'name' && code && { color: null }) };
      await call.all`update players set worn = jsonb_strip_nulls(worn || ${JSON.stringify(worn)}::jsonb)
        where id = ${me.id}`;
    }
    return true;
  },
);

type GivenPlot = Record<'x' | 'y', number | null>;

async function paintBuilding(call: Call, me: Player, { x, y }: GivenPlot, skin: string | null) {
  need(x !== null && y !== null, 'no_building');
  const building = await ownBuilding(call, me, { x, y }, 'no_building', true);
  need(!isGround(building.item) && !isWork(building.item), 'no_building');
  await call.all`update plots set skin = ${skin} where x = ${building.x} and y = ${building.y}`;
}

async function paintCar(call: Call, me: Player, id: number | null, skin: string | null) {
  const car = await call.one`update vehicles set skin = ${skin}
    where id = ${id} and owner = ${me.id} and model in (select code from car_models where kind = 'car') returning id`;
  need(car, 'no_car');
}
