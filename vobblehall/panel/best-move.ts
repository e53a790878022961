import type { MeRecord } from '../../records/city.ts';
import { dayOf } from '../../records/day.ts';
import { ls, lss } from '../shared/device.ts';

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

/** What is more urgent than this can't be put away: debts, repairs, and the story. */
const OPTIONAL = 101;
/** On the device: the day on which a move was put away. */
const LATER = 'korl-later';

/** The one next step, which the map and Home show: what is urgent, then what pays most and wasn't put away today. */
export function bestMove(me: MeRecord) {
  const putAway = ls<Record<string, string>>(LATER, {});
  const today = dayOf(new Date());
  const advice = Object.entries(MOVES).sort(([, one], [, other]) => one.place - other.place);
  for (const [key, { place, find }] of advice) {
    const canWait = place >= OPTIONAL;
    const move = canWait && putAway[key] === today ? null : find(me);
    if (move) return { ...move, later: canWait ? () => putOff(key) : undefined };
  }
}

/** The move comes back tomorrow. */
function putOff(key: string) {
  const today = dayOf(new Date());
  const still = Object.entries(ls<Record<string, string>>(LATER, {})).filter(([, day]) => day === today);
  lss(LATER, { ...Object.fromEntries(still), [key]: today });
}
