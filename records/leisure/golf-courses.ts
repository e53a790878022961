/** A golf course of Zare Vurez, in pixels of a 640 × 400 green. */
export interface Course {
  tee: Spot;
  hole: Spot;
  /** Measured from their upper left corners. */
  walls: Wall[];
  sand: Trap[];
}

type Spot = readonly [x: number, y: number];
export type Wall = readonly [x: number, y: number, across: number, down: number];
type Trap = readonly [x: number, y: number, radius: number];

/** The course of a day, written YYYY-MM-DD. It depends on the day of the month, so it is the same for all players. */
export function courseOf(day: string): Course {
  const date = Number(day.slice(-2));
  return {
    tee: [110, 300],
    hole: [520, 90 + 90 * (date % 3)],
    walls: [
      [300, 60 + 140 * (date % 2), 20, 160],
      [420, 240 - 120 * (date % 2), 120, 18],
    ],
    sand: [[250 + 30 * (date % 4), 250, 50]],
  };
}
