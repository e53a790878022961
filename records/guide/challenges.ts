/** All steps of all chains. */
export const CHALLENGES = 132;

/** A goal with several steps, each paid once. */
export interface GoalChain {
  code: string;
  /** The tab that lists it. */
  g: 'zezo' | 'park' | 'skill';
  icon: string;
  name: string;
  /** {n} stands for the next step. */
  text: string;
  steps: number[];
  rewards: number[];
  have: number;
  /** Claimed steps, counted from 1. */
  done: number[];
}

export interface GoalChains {
  chains: GoalChain[];
  claimed: number;
  total: number;
  /** Reached, but not claimed. */
  open: number;
}
