import type { MeRecord } from '../../records/city.ts';

/** What the player is advised to do. */
export interface Move {
  icon: string;
  title: string;
  text: string;
  /** Without a button, there is nothing to do but wait. */
  button?: string;
  act?(button: HTMLButtonElement): unknown;
}

export interface Advice {
  /** The lowest number is the most urgent one. */
  place: number;
  /** Nothing while there is nothing to do, or no screen to do it on. */
  find(me: MeRecord): Move | false | null | undefined;
}

/** What could bring a player on. Each feature adds what it knows. */
export const MOVES: Record<string, Advice> = {};

/** What brings the player on most right now. */
export function bestMove(me: MeRecord) {
  const advice = Object.values(MOVES).sort((one, other) => one.place - other.place);
  for (const { find } of advice) {
    const move = find(me);
    if (move) return move;
  }
}
