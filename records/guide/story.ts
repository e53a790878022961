/** The first hour of every player, told in chapters by Max, the city clerk. */
export interface StoryState {
  chapters: StoryChapter[];
  current: number;
  finished: boolean;
}

export interface StoryChapter {
  /** From 1. */
  n: number;
  title: string;
  icon: string;
  story: string;
  /** In city coins. */
  reward: number;
  open: boolean;
  claimed: boolean;
  done: boolean;
  steps: StoryStep[];
}

export interface StoryStep {
  name: string;
  hint: string;
  done: boolean;
  /** The place to do it: a key of the menu, `emp` for Home, or `plot` for free land. */
  go: string;
  /** The event that counts towards it. */
  event: string;
}

export interface StoryClaim {
  reward: number;
  finished: boolean;
}

declare module '../city.ts' {
  interface MeRecord {
    /** The current chapter, and the number of chapters. Null after the story. */
    story?: { chapter: StoryChapter; of: number } | null;
  }
}
