import { STEPS } from '../../../../../records/creations/tunes.ts';
import { CRNOTE, HAT, KICK } from './sounds.ts';

/** When a melody sounds: "x" for a note. */
const RHYTHMS = [
  'x..x..x.x...x...',
  'x.x.x..xx.x.x...',
  'x...x.x.x...x.x.',
  'x.xx..x.x.xx..x.',
  'x..x..x...x.x...',
];
const KICKS = ['x...x...x...x...', 'x.......x.......', 'x.....x.x.......', 'x..x..x.x..x....'];
const HATS = ['..x...x...x...x.', '....x.......x...', 'x.x.x.x.x.x.x.x.', '....x.......x.xx'];
/** The low notes that it stands on, on its first and its third beat: C4 to E4. */
const GROUNDS = [
  [7, 7],
  [7, 5],
  [5, 7],
  [7, 6],
];
/** It begins and ends on notes that are at rest: C5, A4, G4 and E4. */
const RESTING = [2, 3, 4, 5];
const STRIDES = [-2, -1, -1, 1, 1, 2];
const LOWEST = 5;

/** A bar that sounds like somebody meant it. */
export function newIdea() {
  const rhythm = oneOf(RHYTHMS);
  const lastNote = rhythm.lastIndexOf('x');
  const [kick, hat, ground] = [oneOf(KICKS), oneOf(HATS), oneOf(GROUNDS)];
  let row = oneOf(RESTING);
  return Array.from({ length: STEPS }, (_, step) => {
    const voices: (number | undefined)[] = [];
    if (rhythm[step] === 'x') {
      if (step === lastNote) row = nearestOf(RESTING, row);
      voices.push(row);
      row = bounced(row + oneOf(STRIDES));
    }
    if (step % 8 === 0) voices.push(ground[step / 8]);
    if (kick[step] === 'x') voices.push(KICK);
    if (hat[step] === 'x') voices.push(HAT);
    return voices.reduce<number>((mask, voice = 0) => mask | (1 << voice), 0);
  });
}

/** Whoever walks out of the high notes turns back. */
function bounced(row: number) {
  const last = Math.min(LOWEST, CRNOTE.length - 1);
  return row < 0 ? -row : row > last ? 2 * last - row : row;
}

function nearestOf(rows: number[], row: number) {
  return rows.reduce((best, other) => (Math.abs(other - row) < Math.abs(best - row) ? other : best));
}

function oneOf<Value>(list: readonly Value[]) {
  return list[Math.floor(Math.random() * list.length)] as Value;
}
