/** AI players on the maps, so that players aren't alone there. */
import type { NameStyle } from '../../../../records/players/name-styles.ts';
import { presence } from '../../../content/neighbours/manners.ts';
import { type Call, every, type Player, type Reading } from '../../../define.ts';
import { type Dice, diceOf, pick } from '../../founding/dice.ts';
import { beOnline } from '../../talk/online.ts';
import { aiPlayersOf } from '../neighbours.ts';

/** Minutes that an AI player stays online. */
const ONLINE_MINUTES = { least: 20, most: 70 };
/** One in this many AI players is on the island. */
const ISLANDERS = 3;

const newYork = new Intl.DateTimeFormat('en-GB', { hour: '2-digit', timeZone: 'America/New_York' });

/** Most AI players are online at 20:00 in New York, and fewest at 8:00. */
export function targetOnlineCount(now: Date) {
  const { least, most } = presence.online;
  const hour = Number(newYork.format(now));
  const share = (1 + Math.cos(((hour - 20) / 12) * Math.PI)) / 2;
  return Math.round(least + (most - least) * share);
}

/** AI players online, on one map or on all. */
export function aiPlayersOnline(call: Reading, world: number | null = null) {
  type Neighbour = Player & { world: number; level: number; style: NameStyle };
  return call.all<Neighbour>`select players.*, world, level, style from online join players on id = player
    where is_neighbour and until > ${call.now} and world = coalesce(${world}, world)
    order by handle`;
}

export function mapsWithPlayers(call: Reading) {
  return call.all<{ world: number }>`select distinct world from online
    join players on id = player where account is not null and until > ${call.now} order by world`;
}

/** Replaces AI players who have left. */
export async function fillPublicPlaces(call: Call, dice: Dice) {
  const online = (await aiPlayersOnline(call)).map(({ id, world }) => ({ id, world }));
  const most = targetOnlineCount(call.now);
  if (online.length >= most) return;
  const home = (await aiPlayersOf(call)).filter(
    (aiPlayer) => !aiPlayer.is_bot && !online.some(({ id }) => id === aiPlayer.id),
  );
  while (online.length < most && home.length) {
    const aiPlayer = pick(home, dice);
    home.splice(home.indexOf(aiPlayer), 1);
    const onIsland = online.filter(({ world }) => world === 1).length;
    const world = onIsland * ISLANDERS < online.length ? 1 : 0;
    const minutes = ONLINE_MINUTES.least + (ONLINE_MINUTES.most - ONLINE_MINUTES.least) * dice();
    await beOnline(call, aiPlayer, world, new Date(call.now.getTime() + minutes * 60_000));
    online.push({ id: aiPlayer.id, world });
  }
}

export const outAndAbout = every(60, (call) => fillPublicPlaces(call, diceOf(call)));
