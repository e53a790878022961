import type { MeRecord } from '../../records/city.ts';
import { dayOf } from '../../records/day.ts';
import { myKey } from '../map/plots/identity.ts';
import { ls, lss } from '../shared/device.ts';

/** What the player is advised to do. */
export interface Move {
  icon: string;
  title: string;
  text: string;
  /** Without a button, there is nothing to do but wait. */
  button?: string;
  act?(button: HTMLButtonElement): unknown;
  /** Which of the ways to coins it leads to. */
  way?: string;
}

export interface Advice {
  /** The lowest number is the most urgent one. */
  place: number;
  /** Nothing while there is nothing to do, or no screen to do it on. Ways to coins are told how many are missing. */
  find(me: MeRecord, missing?: number): Move | false | null | undefined;
  /** Coins that are the player's already, and only have to be taken. */
  waiting?(me: MeRecord): number;
}

/** What could bring a player on. Each feature adds what it knows. */
export const MOVES: Record<string, Advice> = {};

/** Where coins wait, or come with a few taps. The lowest number is the quickest way. */
export const COINS: Record<string, Advice> = {};

/** What is more urgent than this can't be put away: debts, repairs, and the story's way to a first street. */
const OPTIONAL = 95;
/** On the device: the day on which a move was put away, for each player who shares it. */
const later = () => `korl-later ${myKey()}`;

/** The one next step, which the map and Home show: what is urgent, then what pays most and wasn't put away today. */
export function bestMove(me: MeRecord) {
  const putAway = putAwayToday();
  for (const [key, { place, find }] of inOrder(MOVES)) {
    const canWait = place >= OPTIONAL;
    const move = canWait && putAway.has(key) ? null : find(me);
    if (!move) continue;
    // The way there would come right after it as advice of its own.
    const together = move.way ? [key, move.way] : [key];
    return { ...move, key, later: canWait ? () => putOff(together) : undefined };
  }
}

/** The quickest way to some of the coins that are missing, if there is one today. How many those are isn't always known. */
export function quickestCoins(me: MeRecord, missing?: number) {
  const putAway = putAwayToday();
  for (const [key, { find }] of inOrder(COINS)) {
    const way = !putAway.has(key) && find(me, missing);
    if (way) return { ...way, way: key };
  }
}

/** What the player could have in hand at once. */
export function waitingCoins(me: MeRecord) {
  const putAway = putAwayToday();
  return Object.entries(COINS).reduce(
    (sum, [key, { waiting }]) => sum + (putAway.has(key) ? 0 : (waiting?.(me) ?? 0)),
    0,
  );
}

function inOrder(advice: Record<string, Advice>) {
  return Object.entries(advice).sort(([, one], [, other]) => one.place - other.place);
}

/** They come back tomorrow. */
function putOff(keys: string[]) {
  const today = dayOf(new Date());
  lss(later(), Object.fromEntries([...putAwayToday(), ...keys].map((each) => [each, today])));
}

function putAwayToday() {
  const today = dayOf(new Date());
  const days = Object.entries(ls<Record<string, string>>(later(), {}));
  return new Set(days.flatMap(([key, day]) => (day === today ? key : [])));
}
