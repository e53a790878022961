/** A mission of a day, or a challenge of a week, which pay experience. */
export interface LobbyMission {
  code: string;
  title: string;
  progress: number;
  goal: number;
  done: boolean;
  claimed: boolean;
}
