import type { Goal } from '../../../records/earning/goals.ts';
import type { Empire, Player } from '../../define.ts';

/** The steps of the way to the top title that a player has done. */
export function goalsOf(
  { level, value, tiles }: Empire,
  { earned, clan, worn }: Player,
  { shops, cars, title }: { shops: number; cars: number; title: boolean },
): Goal[] {
  const conditions: [Goal, boolean][] = [
    ['first plot', tiles >= 1],
    // Whoever has earned rent had one.
    ['first shop', shops >= 1 || earned > 0],
    ['level 2', level >= 2],
    ['earned 5,000', earned >= 5_000],
    ['look', worn.look !== undefined],
    ['level 3', level >= 3],
    ['6 plots', tiles >= 6],
    ['clan', clan !== null],
    ['worth 75,000', value >= 75_000],
    ['car', cars >= 1],
    ['level 6', level >= 6],
    ['worth 300,000', value >= 300_000],
    ['level 8', level >= 8],
    ['worth 1,000,000', value >= 1_000_000],
    ['level 10', level >= 10],
    ['title', title],
  ];
  return conditions.flatMap(([goal, isDone]) => (isDone ? [goal] : []));
}
