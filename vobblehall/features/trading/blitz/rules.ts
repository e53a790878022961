/** Milliseconds for the first answer, the minimum, and the reduction for each right answer. */
export const PACE = { first: 8000, least: 4000, quicker: 250 };
export const LIVES = 3;
export const MAX_COMBO = 5;
export const PRIZE = { right: 100, fast: 50 };
/** Right answers in a row that are celebrated. */
export const STREAK_TO_CELEBRATE = 5;

export interface Game {
  score: number;
  /** Multiplies the points for the next right answer. */
  combo: number;
  lives: number;
  streak: number;
  maxStreak: number;
  /** Whether each answer was right. */
  hist: readonly boolean[];
  /** Milliseconds for the next answer. */
  limit: number;
}

export const START: Game = {
  score: 0,
  combo: 1,
  lives: LIVES,
  streak: 0,
  maxStreak: 0,
  hist: [],
  limit: PACE.first,
};

/** Returns the game after an answer. `left` is the share of the time that was left. */
export function gameAfter(game: Game, isRight: boolean, left: number): Game {
  const hist = [...game.hist, isRight];
  if (!isRight) return { ...game, hist, lives: game.lives - 1, streak: 0, combo: 1 };
  const streak = game.streak + 1;
  return {
    ...game,
    hist,
    streak,
    score: game.score + PRIZE.right * game.combo + Math.round(PRIZE.fast * left),
    maxStreak: Math.max(game.maxStreak, streak),
    combo: Math.min(MAX_COMBO, game.combo + 1),
    limit: Math.max(PACE.least, game.limit - PACE.quicker),
  };
}

export function rightCalls({ hist }: Game) {
  return hist.filter(Boolean).length;
}
