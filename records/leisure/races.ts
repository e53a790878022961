/** Street races. `pays` is the payout for each place, per coin of the entry fee. */
export const raceRules = {
  stakes: [500, 1_000, 2_500, 5_000, 10_000],
  aDay: 30,
  pays: [2.8, 1, 0.2, 0],
};

/** The answer of `empire_race`. The player's car comes first. */
export interface Race {
  /** The time of each car, in twelfths of a second. */
  times: number[];
  rivals: string[];
  /** The player's place, from 1. */
  pos: number;
  win: number;
}
