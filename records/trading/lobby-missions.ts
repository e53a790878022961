/** The number of missions at a time, the experience for each, and the bonus for all of them. */
export const LOBBY_MISSIONS = {
  daily: { count: 3, each: 40, all: 60 },
  weekly: { count: 4, each: 100, all: 150 },
};

export interface LobbyMission {
  code: string;
  title: string;
  progress: number;
  goal: number;
  done: boolean;
  claimed: boolean;
}
