import type { ParkGoal } from '../../../records/worlds/zire-vivi/park.ts';

type Numbers = [rides: number, rating: number, guests: number];

function goal(t: number, name: string, [rides, rating, guests]: Numbers, coins: number): ParkGoal {
  return { t, name, coins, rides, rating, guests };
}

/** Each pays its coins once, to players who reach all three numbers. */
export const parkGoals = [
  goal(1, 'Somebody came', [2, 15, 10], 500),
  goal(2, 'A proper queue', [5, 35, 30], 1_500),
  goal(3, 'Worth the drive', [10, 50, 100], 5_000),
  goal(4, 'Talk of the town', [16, 65, 200], 15_000),
  goal(5, 'They stay until closing', [24, 80, 400], 40_000),
  goal(6, 'Best park on any map', [32, 92, 700], 100_000),
];
