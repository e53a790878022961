/** Milliseconds for the first call, and for each one after many right ones. */
export const PACE = { first: 8000, least: 4000, quicker: 250 };
export const LIVES = 3;
const MOST = 5;
const PRIZE = { right: 100, fast: 50 };
/** So many right calls in a row are a reason to celebrate. */
export const PARTY = 5;

/** A game, as far as it has come. */
export interface Game {
  score: number;
  /** What the next right call is multiplied by. */
  combo: number;
  lives: number;
  streak: number;
  maxStreak: number;
  /** Right or wrong, for each call. */
  hist: readonly boolean[];
  /** Milliseconds for the next call. */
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

/** The game after one more call, with the part of its time that was left. */
export function after(game: Game, isRight: boolean, left: number): Game {
  const hist = [...game.hist, isRight];
  if (!isRight) return { ...game, hist, lives: game.lives - 1, streak: 0, combo: 1 };
  const streak = game.streak + 1;
  return {
    ...game,
    hist,
    streak,
    score: game.score + PRIZE.right * game.combo + Math.round(PRIZE.fast * left),
    maxStreak: Math.max(game.maxStreak, streak),
    combo: Math.min(MOST, game.combo + 1),
    limit: Math.max(PACE.least, game.limit - PACE.quicker),
  };
}

export function rightCalls({ hist }: Game) {
  return hist.filter(Boolean).length;
}
