import { expect, test } from 'vitest';
import { catalogue } from '../../city/economy/catalogue.ts';
import { type Dice, pick, seededDice } from '../../city/founding/dice.ts';
import { type Point, squareFrom } from '../../city/plots/ground.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, give, openBuildings, wrongBalances } from '../../testing/land.ts';
import { visitDebtors } from '../land/bailiff.ts';

const city = testCity();

/** `FIRST_DAYS=1-3000` tries many more, which takes an hour. */
const [FIRST = 1, LAST = FIRST] = (process.env.FIRST_DAYS ?? '1-12').split('-').map(Number);

const land = [...squareFrom({ x: 40, y: 40 }, 7), ...squareFrom({ x: 40, y: 48 }, 7)];
const codes = catalogue.filter(({ lvl, size }) => lvl <= 2 && size === 1).map(({ code }) => code);

function at({ x, y }: Point) {
  return { p_x: x, p_y: y };
}

function plotsOf(player: Caller) {
  return city.atomic(
    (call) =>
      call.all<Point & { item: string | null }>`select x, y, item from plots where owner = ${player.id}`,
  );
}

/** Does what players might try without reading anything. Most of it is refused. */
async function tryAnything(player: Caller, dice: Dice) {
  const own = await plotsOf(player);
  const plot = pick(own.length ? own : land, dice);
  const next = { x: plot.x + pick([-1, 0, 1], dice), y: plot.y + pick([-1, 0, 1], dice) };
  const tries: (() => Promise<unknown>)[] = [
    () => player.empire_buy_land(at(pick(land, dice))),
    () => player.empire_buy_land(at(next)),
    () => player.empire_buy_parcel({ ...at(pick(land, dice)), p_size: 2 }),
    () => player.empire_build({ ...at(plot), p_item: pick(codes, dice) }),
    () => player.empire_build({ ...at(plot), p_item: pick(codes, dice) }),
    () => player.empire_build({ ...at(plot), p_item: pick(['tent', 'lemonade', 'road', 'tree'], dice) }),
    () => player.empire_sell_building(at(plot)),
    () => player.empire_sell_land(at(plot)),
    () => player.empire_move({ ...at(plot), p_tx: next.x, p_ty: next.y }),
    () => player.empire_collect(),
  ];
  await pick(tries, dice)().catch(() => {});
}

async function opensShop(player: Caller, sites: Point[]) {
  for (const site of sites) {
    const isBuilt = await player.empire_build({ ...at(site), p_item: 'lemonade' }).catch(() => false);
    if (isBuilt) return true;
  }
  return false;
}

/** Tries all ways to get rent: a shop on the player's land, on cleared land, or on another plot. */
async function findRent(player: Caller) {
  const own = await plotsOf(player);
  if (await opensShop(player, own)) return;
  for (const plot of own) await player.empire_sell_building(at(plot)).catch(() => {});
  if (await opensShop(player, own)) return;
  for (const plot of own) await player.empire_sell_land(at(plot));
  for (const plot of land)
    if (await player.empire_buy_land(at(plot)).catch(() => false)) return opensShop(player, [plot]);
}

test('players can always earn rent after random actions on their first day', async () => {
  await clearLand(city);
  const stuck: unknown[] = [];
  for (let day = FIRST; day <= LAST; day++) {
    const dice = seededDice(day);
    const [player] = await city.players(`@Day${day}`);
    for (let tries = 0; tries < 30; tries++) await tryAnything(player, dice);
    if (dice() < 0.2) {
      await give(city, player, -Math.round(30_000 * dice()));
      city.wait(73);
      await visitDebtors(city);
    }
    await openBuildings(city);
    // Players who joined before coins were reserved for a first shop may have none left.
    const now = await player.empire_me();
    if (dice() < 0.2 && now.balance > 0) await give(city, player, -now.balance);
    if (!now.rent) await findRent(player);
    await openBuildings(city);
    const { balance, rent } = await player.empire_me();
    if (balance < 0 || !rent) stuck.push({ day, balance, plots: await plotsOf(player) });
    await city.atomic((call) => call.all`delete from plots where owner = ${player.id}`);
  }
  expect(stuck).toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});
