/** Neighbours who are out on the maps, so that nobody plays alone. */
import type { NameStyle } from '../../../../records/players/name-styles.ts';
import { presence } from '../../../content/neighbours/manners.ts';
import { type Call, every, type Player, type Reading } from '../../../define.ts';
import { type Dice, diceOf, pick } from '../../founding/dice.ts';
import { beOnline } from '../../talk/online.ts';
import { neighboursOf } from '../neighbours.ts';

/** Minutes. */
const STAY = { least: 20, most: 70 };
/** One in so many of them is on the island. */
const ISLANDERS = 3;

const newYork = new Intl.DateTimeFormat('en-GB', { hour: '2-digit', timeZone: 'America/New_York' });

/** Most of them are about in the evening, the fewest before dawn. The hour is that of the exchange. */
export function howManyAbout(now: Date) {
  const { least, most } = presence.online;
  const hour = Number(newYork.format(now));
  const share = (1 + Math.cos(((hour - 20) / 12) * Math.PI)) / 2;
  return Math.round(least + (most - least) * share);
}

/** The neighbours on one map, or on all of them. */
export function neighboursAbout(call: Reading, world: number | null = null) {
  type Neighbour = Player & { world: number; level: number; style: NameStyle };
  return call.all<Neighbour>`select players.*, world, level, style from online join players on id = player
    where is_neighbour and until > ${call.now} and world = coalesce(${world}, world)
    order by handle`;
}

/** Where somebody would see and hear them. */
export function mapsWithPlayers(call: Reading) {
  return call.all<{ world: number }>`select distinct world from online
    join players on id = player where account is not null and until > ${call.now} order by world`;
}

/** Some go out in place of those who have gone home. */
export async function goOut(call: Call, dice: Dice) {
  const about = (await neighboursAbout(call)).map(({ id, world }) => ({ id, world }));
  const most = howManyAbout(call.now);
  if (about.length >= most) return;
  const home = (await neighboursOf(call)).filter(
    (neighbour) => !neighbour.is_bot && !about.some(({ id }) => id === neighbour.id),
  );
  while (about.length < most && home.length) {
    const neighbour = pick(home, dice);
    home.splice(home.indexOf(neighbour), 1);
    const onIsland = about.filter(({ world }) => world === 1).length;
    const world = onIsland * ISLANDERS < about.length ? 1 : 0;
    const minutes = STAY.least + (STAY.most - STAY.least) * dice();
    await beOnline(call, neighbour, world, new Date(call.now.getTime() + minutes * 60_000));
    about.push({ id: neighbour.id, world });
  }
}

export const outAndAbout = every(60, (call) => goOut(call, diceOf(call)));
