import { beforeEach, expect, test } from 'vitest';
import { nextMidnight } from '../../../records/day.ts';
import { wheel } from '../../../records/leisure/arcade.ts';
import { golfPays, hit, type Pull, roll, teeOff } from '../../../records/leisure/golf.ts';
import { courseOf } from '../../../records/leisure/golf-courses.ts';
import { raceRules } from '../../../records/leisure/races.ts';
import { HOUR } from '../../../records/time.ts';
import { dateOf } from '../../../records/week.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { shortestRound } from '../../testing/golf.ts';
import { clearLand, give, giveShops, wrongBalances } from '../../testing/land.ts';
import { spinReels, spinWheel } from './arcade.ts';
import { placeWith } from './races.ts';

const city = testCity();
let anna: Caller;

beforeEach(async () => {
  // Starts at noon, far from midnight.
  city.wait(36 - new Date().getUTCHours());
  await clearLand(city);
  [anna] = await city.players('@Anna');
});

/** Players can only gamble once they have a shop. */
async function settle() {
  await giveShops(city, [anna]);
  await give(city, anna, 500_000);
}

const coins = async () => (await anna.empire_me()).balance;

test('100,000 spins and races pay the promised average', () => {
  const ROUNDS = 100_000;
  const mean = (play: () => number) => {
    let sum = 0;
    for (let round = 0; round < ROUNDS; round++) sum += play();
    return sum / ROUNDS;
  };
  expect(mean(() => spinReels().mult)).toBeCloseTo(0.95, 1);
  for (const [car, back] of [
    ['van', 0.832],
    ['super', 0.976],
  ] as const)
    expect(Math.abs(mean(() => raceRules.pays[placeWith(car) - 1] ?? 0) - back)).toBeLessThan(0.025);
  const slots = new Map<number, number>();
  for (let spin = 0; spin < ROUNDS; spin++) {
    const { slot } = spinWheel();
    slots.set(slot, (slots.get(slot) ?? 0) + 100 / ROUNDS);
  }
  for (const [index, { chance }] of wheel.entries())
    expect(Math.abs((slots.get(index + 1) ?? 0) - chance)).toBeLessThan(0.8);
});

test('the wheel spins once a day, even in two tabs, and pays coins or food', async () => {
  const before = await coins();
  const tabs = await Promise.allSettled([anna.empire_wheel(), anna.empire_wheel()]);
  expect(tabs.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);
  const [spin] = tabs.flatMap((tab) => (tab.status === 'fulfilled' ? [tab.value] : []));
  expect(await coins()).toBe(before + (spin?.coins ?? 0));
  const { pantry } = await anna.empire_food_me();
  expect(pantry).toEqual(spin?.item ? { [spin.item]: spin.n } : {});
  expect(await anna.empire_arcade_me()).toMatchObject({ wheel: true, spins: 0 });
  city.wait(24);
  expect(await anna.empire_arcade_me()).toMatchObject({ wheel: false });
  await anna.empire_wheel();
});

test('slots and races only accept listed stakes, pay the shown prize, and have a limit', async () => {
  await give(city, anna, -((await coins()) - ((await anna.empire_me()).first_shop ?? 0)));
  await expect(anna.empire_slot({ p_bet: 100 })).rejects.toThrow('first_shop');
  await settle();
  for (const p_bet of [0, -100, 101]) await expect(anna.empire_slot({ p_bet })).rejects.toThrow('bad_bet');
  await expect(anna.empire_race({ p_bet: 500 })).rejects.toThrow('need_car');
  await city.atomic((call) =>
    call.insert(
      'vehicles',
      ['van', 'sports', 'kayak'].map((model) => ({ owner: anna.id, model, paid: 0 })),
    ),
  );
  expect((await anna.empire_arcade_me()).car?.code).toBe('sports');
  let expected = await coins();
  for (let left = 59; left >= 0; left--) {
    const spin = await anna.empire_slot({ p_bet: 250 });
    expect(spin.left).toBe(left);
    expect(spin.win).toBe(250 * spin.mult);
    expected += spin.win - 250;
  }
  for (let race = 0; race < raceRules.aDay; race++) {
    const { times, pos, win } = await anna.empire_race({ p_bet: 500 });
    expect([...times].sort((one, other) => one - other).indexOf(times[0] ?? 0)).toBe(pos - 1);
    expect(new Set(times).size).toBe(4);
    expected += win - 500;
  }
  expect(await coins()).toBe(expected);
  await expect(anna.empire_slot({ p_bet: 100 })).rejects.toThrow('arcade_limit');
  await expect(anna.empire_race({ p_bet: 500 })).rejects.toThrow('arcade_limit');
  expect(await wrongBalances(city)).toEqual([]);
});

test('fish bite after a rest: a shorter one with a better rod, an hour after thirty', async () => {
  const cast = (p_spot: 'beach' | 'deep' = 'beach') => anna.empire_fish({ p_spot });
  const { code } = await cast();
  expect((await anna.empire_food_me()).pantry).toEqual({ [code]: 1 });
  await expect(cast('deep')).rejects.toThrow('need_boat');
  await expect(cast()).rejects.toThrow('fish_wait');
  await city.atomic((call) =>
    call.insert(
      'tools',
      ['rod_gold', 'boat_fish'].map((tool) => ({ player: anna.id, code: tool })),
    ),
  );
  city.wait(0.07);
  expect(['tuna', 'lobster', 'swordfish', 'koi']).toContain((await cast('deep')).code);
  for (let fish = 2; fish < 30; fish++) {
    city.wait(0.07);
    await cast();
  }
  expect((await anna.empire_food_me()).cooldown).toBe(60);
  city.wait(0.5);
  await expect(cast()).rejects.toThrow('fish_wait');
  city.wait(0.51);
  await cast();
});

test('the golf course depends on the day of the month, and its hole can be reached', () => {
  expect(courseOf('2027-01-05')).toEqual({
    tee: [110, 300],
    hole: [520, 270],
    walls: [
      [300, 200, 20, 160],
      [420, 120, 120, 18],
    ],
    sand: [[280, 250, 50]],
  });
  // After twelve days, the courses repeat.
  for (let day = 10; day < 22; day++)
    expect(shortestRound(courseOf(`2027-01-${day}`)).length).toBeLessThan(3);
});

test('golf counts the strokes on the server, and pays once a day', async () => {
  const { day: p_day } = await anna.empire_arcade_me();
  const course = courseOf(p_day);
  const play = (...p_shots: Pull[]) => anna.empire_golf({ p_day, p_shots: p_shots.map((pull) => [...pull]) });
  const round = shortestRound(course);
  const strokes = round.length;
  const away: Pull = [-30, 0];
  const ball = teeOff(course);
  hit(ball, away);
  expect(roll(ball, course)).toBe('rolls');
  for (const shots of [[], [away], [[0, 0]], [[1, 2, 3]]])
    await expect(play(...(shots as unknown as Pull[]))).rejects.toThrow('bad_shots');
  const tomorrow = dateOf(new Date(Date.parse(p_day) + 86_400_000));
  await expect(anna.empire_golf({ p_day: tomorrow, p_shots: [[...away]] })).rejects.toThrow('golf_old');
  const before = await coins();
  const paid = golfPays[strokes - 1] ?? 0;
  expect(await play(...round)).toEqual({ strokes, coins: paid });
  await expect(play(...round)).rejects.toThrow('golf_done');
  expect(await coins()).toBe(before + paid);

  // A round that began before midnight can end shortly after it. Today's course is still open then.
  const [ben, carl] = await city.players('@Ben', '@Carl');
  const untilMidnight = await city.atomic(async ({ now }) => nextMidnight(now).getTime() - now.getTime());
  city.wait(untilMidnight / HOUR + 0.5);
  const late = { p_day, p_shots: Array.from({ length: 10 }, () => [...away]) };
  expect(await ben.empire_golf(late)).toEqual({ strokes: 10, coins: 300 });
  await expect(ben.empire_golf(late)).rejects.toThrow('golf_done');
  const { golf, day } = await ben.empire_arcade_me();
  expect(golf).toBe(false);
  await ben.empire_golf({ ...late, p_day: day });
  await expect(ben.empire_golf(late)).rejects.toThrow('golf_done');
  city.wait(1);
  await expect(carl.empire_golf(late)).rejects.toThrow('golf_old');
});
