/** How many there are at a time, and the experience that each pays, and on top all of them. */
export const LOBBY_MISSIONS = {
  daily: { count: 3, each: 40, all: 60 },
  weekly: { count: 4, each: 100, all: 150 },
};

/** A mission of a day, or a challenge of a week, which pay experience. */
export interface LobbyMission {
  code: string;
  title: string;
  progress: number;
  goal: number;
  done: boolean;
  claimed: boolean;
}
