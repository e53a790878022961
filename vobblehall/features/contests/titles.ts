import { ZEZO } from '../../map/state.ts';

export interface Title {
  title: string;
  icon: string;
  line: string;
}

export const FIRST: Title = {
  title: 'Wolf of Korl Street',
  icon: '🐺',
  line: 'The most powerful empire in the city',
};
export const SECOND: Title = {
  title: 'Hedge Fund King',
  icon: '👑',
  line: 'Number 2: the biggest fund on the Street',
};
export const THIRD: Title = {
  title: 'Blue Chip Baron',
  icon: '💎',
  line: 'Number 3: rock-solid, top of the market',
};
export const WOLF = [FIRST, SECOND, THIRD];

/** If empires are equal, the first one on the board gets the better title. */
export function wolfCalc() {
  const top = ZEZO.board
    .filter((row) => !row.is_bot && row.value > 0)
    .sort((one, other) => other.value - one.value)
    .slice(0, WOLF.length);
  ZEZO.wolfTop = top;
  ZEZO.wolf = new Map(
    top.map(({ handle, value }, index) => [
      handle.toLowerCase(),
      { ...(WOLF[index] ?? FIRST), rank: index + 1, handle, value },
    ]),
  );
  return ZEZO.wolf;
}

export function wolfOf(handle: string) {
  return ZEZO.wolf?.get(handle.toLowerCase());
}
