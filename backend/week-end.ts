import { type Closing, endedWeek, type Week } from './city/hall/week.ts';
import { tryOrLog } from './database/batches.ts';
import { type Call, everyWithContext, type ServerContext } from './define.ts';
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

/** Runs at the end of each week, in this order. */
const closings: Record<string, Closing> = {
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
};

/**
 * Closes each week once, even if the server was down when it ended. Each step is a transaction of its own, so that
 * players don't wait for all, and is retried if it fails.
 */
export async function endWeeks({ atomic }: Pick<ServerContext, 'atomic'>) {
  await runOpenClosings(atomic);
  if (await atomic(endNext)) await runOpenClosings(atomic);
}

export const weekEnd = everyWithContext(60, endWeeks);

async function endNext(call: Call) {
  const week = await endedWeek(call);
  if (!week) return false;
  await call.one`insert into weeks (number, ended_at, closed_at)
    values (${week.number}, ${week.ended}, ${call.now})`;
  await call.insert(
    'open_closings',
    Object.keys(closings).map((closing, place) => ({ week: week.number, closing, place })),
  );
  return true;
}

async function runOpenClosings(atomic: ServerContext['atomic']) {
  const open = await atomic(
    (call) => call.all<Week & { closing: string }>`select number, closing, ended_at as ended,
        (select max(ended_at) from weeks earlier where earlier.number < weeks.number) as began
      from open_closings join weeks on number = week order by number, place`,
  );
  for (const { closing, ...week } of open)
    await tryOrLog(
      `close week ${week.number} with ${closing}`,
      atomic(async (call) => {
        const isOpen = await call.one`delete from open_closings
          where week = ${week.number} and closing = ${closing} returning week`;
        if (isOpen) await closings[closing]?.(call, week);
      }),
    );
}
