import { type Closing, endedWeeks } from './city/hall/week.ts';
import { every } from './define.ts';
import { handOverDistricts } from './features/clans/clan-wars.ts';
import { handOverBlocks } from './features/clans/war.ts';
import { honourBuilders } from './features/contests/build-contest.ts';
import { honourFarmers, honourLakeHouses } from './features/contests/map-awards.ts';
import { honourLoved } from './features/hall/likes.ts';
import { electMayor } from './features/hall/mayor.ts';
import { honourBurner } from './features/hall/top-burner.ts';
import { honourPrettiest } from './features/leisure/beauty.ts';
import { honourGrowth } from './features/worlds/my-zezo/race.ts';
import { countNewcomers } from './features/worlds/my-zezo/visiting.ts';

/** What happens when the city's week has ended, in this order. */
const closings: Closing[] = [
  electMayor,
  honourLoved,
  honourBurner,
  honourFarmers,
  honourPrettiest,
  honourLakeHouses,
  honourGrowth,
  honourBuilders,
  countNewcomers,
  handOverBlocks,
  handOverDistricts,
];

/** Closes each week once, also when the server was down when it ended. */
export const weekEnd = every(60, async (call) => {
  for (const week of await endedWeeks(call)) {
    await call.one`insert into weeks (number, ended_at, closed_at)
      values (${week.number}, ${week.ended}, ${call.now})`;
    for (const close of closings) await close(call, week);
  }
});
