/** A seeded random number generator. */
export type Dice = () => number;

export function seededDice(seed: number): Dice {
  let state = seed * 2_654_435_761;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** All calls at the same moment get the same numbers. */
export function diceOf({ now }: { now: Date }) {
  return seededDice(now.getTime() % 1_000_000);
}

export function pick<T>(choices: readonly T[], dice: Dice) {
  return choices[Math.floor(dice() * choices.length)] as T;
}

export function shuffled<T>(things: Iterable<T>, dice: Dice): T[] {
  return [...things]
    .map((thing) => ({ thing, order: dice() }))
    .sort((a, b) => a.order - b.order)
    .map(({ thing }) => thing);
}
