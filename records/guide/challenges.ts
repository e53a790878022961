/** Goals that ask for more and more of the same, each paid once. */
export interface GoalChain {
  code: string;
  /** The tab that lists it. */
  g: 'zezo' | 'park' | 'skill';
  icon: string;
  name: string;
  /** {n} stands for the next goal. */
  text: string;
  steps: number[];
  /** In coins, for each step. */
  rewards: number[];
  have: number;
  /** The steps that were claimed, counted from 1. */
  done: number[];
}

export interface GoalChains {
  chains: GoalChain[];
  claimed: number;
  total: number;
  /** Reached and not yet claimed. */
  open: number;
}
