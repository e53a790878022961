/** Restaurants serve food from their owner's pantry. Guests keep coming while the owner is away. */
import { type Foods, isEdible } from '../../../records/leisure/food.ts';
import { type Menu, menuRules, paidByGuests, type StockedMenus } from '../../../records/leisure/menus.ts';
import { ISLAND } from '../../../records/plots.ts';
import { HOUR } from '../../../records/time.ts';
import { diceOf, shuffled } from '../../city/founding/dice.ts';
import { inform } from '../../city/players/notices.ts';
import { type BuiltPlot, itemOn, ownBuilding } from '../../city/plots/buildings.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import { foods as allFoods } from '../../content/village/foods.ts';
import { inBatches } from '../../database/batches.ts';
import {
  type Building,
  type Call,
  ending,
  everyWithContext,
  int,
  ledger,
  need,
  once,
  proc,
  type Reading,
  reads,
  text,
} from '../../define.ts';
import { foodOf, moveFood } from './pantry.ts';

export const guestCoins = ledger({ guests: { income: 'rent' } });

const GUEST_INTERVAL_MS = HOUR / menuRules.guestsAnHour;
const NEIGHBOURS_COOK = 12;

interface ServedMenu {
  building: number;
  foods: Foods;
  served_until: Date;
}

function countOf(foods: Foods) {
  return Object.values(foods).reduce((sum, count) => sum + count, 0);
}

export function roomOn(foods: Foods) {
  return menuRules.most - countOf(foods);
}

/** The rest of a menu after these guests, and the sum that they pay. Each eats the first dish that is left. */
function serve(foods: Foods, guests: number) {
  let hungry = guests;
  let paid = 0;
  const left: Foods = {};
  for (const [code, count] of Object.entries(foods)) {
    const eaten = Math.min(count, hungry);
    hungry -= eaten;
    paid += eaten * paidByGuests(foodOf(code).sell);
    if (count > eaten) left[code] = count - eaten;
  }
  return { left, paid };
}

/** Charges the guests who have come since the last time. Closed restaurants have none. */
async function payForGuests(call: Call, building: BuiltPlot, { foods, served_until }: ServedMenu) {
  const guests = Math.floor((call.now.getTime() - served_until.getTime()) / GUEST_INTERVAL_MS);
  if (guests <= 0) return foods;
  const isClosed = building.damaged_at || (building.ready_at && building.ready_at > call.now);
  const { left, paid } = serve(foods, isClosed ? 0 : guests);
  const until = new Date(served_until.getTime() + guests * GUEST_INTERVAL_MS);
  await call.all`update menus set foods = ${JSON.stringify(left)}, served_until = ${until}
    where building = ${building.building}`;
  if (paid) await call.pay(building.owner, paid, 'guests');
  if (!countOf(left)) await closeMenu(call, building);
  return left;
}

async function closeMenu(call: Call, building: BuiltPlot) {
  await call.all`delete from menus where building = ${building.building}`;
  const name = itemOn(building)?.name ?? 'restaurant';
  await inform(call, [building.owner], {
    about: aboutMenu(building),
    text: `🍽️ Your ${name} has sold out · guests wait for a new menu`,
    screen: 'jobs',
  });
}

function aboutMenu({ building }: Pick<Building, 'building'>) {
  return `menu of ${building}`;
}

export const guests = everyWithContext(5 * 60, async (context) => {
  const open = await context.atomic((call) => {
    const due = new Date(call.now.getTime() - GUEST_INTERVAL_MS);
    return call.all<{ building: number }>`select building from menus
      where served_until <= ${due} and not endless order by building`;
  });
  await inBatches(
    context,
    ({ building }) => `charge the guests of restaurant ${building}`,
    open,
    async (call, { building }) => {
      const menu = await call.one<ServedMenu & BuiltPlot>`select plots.*, foods, served_until
      from menus join plots using (building) where building = ${building}`;
      if (menu) await payForGuests(call, menu, menu);
    },
  );
});

async function menuAt(call: Reading, building: number | null) {
  return call.one<ServedMenu>`select * from menus where building = ${building}`;
}

/** Returns the rest of the menu to the owner who has stocked it, and withdraws the notice that it was sold out. */
async function returnMenu(call: Call, building: Building) {
  const menu = await menuAt(call, building.building);
  const plot = await call.one<BuiltPlot>`select * from plots where building = ${building.building}`;
  if (menu && plot) {
    const { owner } = building;
    const left = await payForGuests(call, { ...plot, owner }, menu);
    await call.all`delete from menus where building = ${building.building}`;
    await moveFood(call, owner, left);
  }
  await withdrawNotices(call, aboutMenu(building));
}

export const menus = ending({ handOver: returnMenu, end: returnMenu });

/** Serves earlier guests first, as they can't have eaten the new dishes. */
export async function putOnMenu(call: Call, shop: BuiltPlot, code: string, count: number) {
  const menu = await menuAt(call, shop.building);
  const left = menu ? await payForGuests(call, shop, menu) : {};
  need(count <= roomOn(left), 'menu_full');
  const foods = JSON.stringify({ ...left, [code]: (left[code] ?? 0) + count });
  await call.all`insert into menus values (${shop.building}, ${foods}, ${call.now})
    on conflict (building) do update set foods = excluded.foods`;
  await withdrawNotices(call, aboutMenu(shop));
}

export const empire_menu_add = proc(
  { p_x: int, p_y: int, p_code: text, p_qty: int },
  async (call, { p_x: x, p_y: y, p_code: code, p_qty: count }) => {
    const me = await call.me();
    const shop = await ownBuilding(call, me, { x, y }, 'not_restaurant', true);
    need(menuRules.servedAt.includes(shop.item), 'not_restaurant');
    need(isEdible(foodOf(code)), 'bad_code');
    need(count > 0, 'bad_qty');
    await putOnMenu(call, shop, code, count);
    await moveFood(call, me.id, { [code]: -count });
    return true;
  },
);

export const empire_menu_of = reads({ p_x: int, p_y: int }, async (call, { p_x, p_y }): Promise<Menu> => {
  const menu = await call.one<Pick<ServedMenu, 'foods'>>`select foods from menus join plots using (building)
    where x = ${p_x} and y = ${p_y}`;
  return Object.entries(menu?.foods ?? {}).map(([code, qty]) => ({ code, qty }));
});

export const empire_menu_all = reads({}, async (call): Promise<StockedMenus> => {
  const stocked = await call.all<{ x: number; y: number; foods: Foods }>`select x, y, foods
    from menus join plots using (building) where damaged_at is null order by x, y`;
  return stocked.map(({ x, y, foods }) => [x, y, countOf(foods)]);
});

/** Some restaurants of AI players never run out of food, so there are queues in the streets from the first day. */
export const firstMenus = once(async (call) => {
  const shops = await call.all<BuiltPlot>`select plots.* from plots join players on players.id = owner
    where item = any(${menuRules.servedAt}) and is_neighbour and x < ${ISLAND}
    order by plots.building`;
  const dishes = allFoods.filter(({ kind }) => kind === 'dish').map(({ code }) => code);
  const dice = diceOf(call);
  const cooked = shuffled(shops, dice).slice(0, NEIGHBOURS_COOK);
  await call.insert(
    'menus',
    cooked.map(({ building }) => {
      const [first = '', second = ''] = shuffled(dishes, dice);
      return { building, foods: { [first]: 12, [second]: 8 }, served_until: call.now, endless: true };
    }),
  );
});
