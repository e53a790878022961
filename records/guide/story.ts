/** The first hour of every player, told in chapters by Max, the city clerk. */
export interface StoryState {
  chapters: StoryChapter[];
  /** The number of the chapter being played. */
  current: number;
  /** Every chapter has been paid. */
  finished: boolean;
}

export interface StoryChapter {
  /** From 1. */
  n: number;
  title: string;
  icon: string;
  story: string;
  /** City coins. */
  reward: number;
  open: boolean;
  claimed: boolean;
  /** Every step is done: the chapter can be claimed. */
  done: boolean;
  steps: StoryStep[];
}

export interface StoryStep {
  name: string;
  hint: string;
  done: boolean;
  /** Where it is done: a key of the menu, `emp` for Home, or `plot` for free land. */
  go: string;
  /** What counts for it. */
  event: string;
}

export interface StoryClaim {
  reward: number;
  finished: boolean;
}

declare module '../city.ts' {
  interface MeRecord {
    /** The chapter that the player is in, of how many; nothing once the story is over. */
    story?: { chapter: StoryChapter; of: number } | null;
  }
}
