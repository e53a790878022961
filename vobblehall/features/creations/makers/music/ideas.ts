import { STEPS } from '../../../../../records/creations/tunes.ts';
import { CRNOTE, HAT, KICK } from './sounds.ts';

/** When the notes of a melody are played: "x" stands for a note. */
const RHYTHMS = [
  'x..x..x.x...x...',
  'x.x.x..xx.x.x...',
  'x...x.x.x...x.x.',
  'x.xx..x.x.xx..x.',
  'x..x..x...x.x...',
];
const KICKS = ['x...x...x...x...', 'x.......x.......', 'x.....x.x.......', 'x..x..x.x..x....'];
const HATS = ['..x...x...x...x.', '....x.......x...', 'x.x.x.x.x.x.x.x.', '....x.......x.xx'];
/** The low notes on the first and the third beat, from C4 to E4. */
const GROUNDS = [
  [7, 7],
  [7, 5],
  [5, 7],
  [7, 6],
];
/** Melodies start and end on these notes: C5, A4, G4 and E4. */
const END_NOTES = [2, 3, 4, 5];
const STRIDES = [-2, -1, -1, 1, 1, 2];
const LOWEST_ROW = 5;

/** Composes a random bar that sounds like a melody. */
export function newIdea() {
  const rhythm = oneOf(RHYTHMS);
  const lastNote = rhythm.lastIndexOf('x');
  const [kick, hat, ground] = [oneOf(KICKS), oneOf(HATS), oneOf(GROUNDS)];
  let row = oneOf(END_NOTES);
  return Array.from({ length: STEPS }, (_, step) => {
    const voices: (number | undefined)[] = [];
    if (rhythm[step] === 'x') {
      if (step === lastNote) row = nearestOf(END_NOTES, row);
      voices.push(row);
      row = bounce(row + oneOf(STRIDES));
    }
    if (step % 8 === 0) voices.push(ground[step / 8]);
    if (kick[step] === 'x') voices.push(KICK);
    if (hat[step] === 'x') voices.push(HAT);
    return voices.reduce<number>((mask, voice = 0) => mask | (1 << voice), 0);
  });
}

/** Turns back at the highest and the lowest note. */
function bounce(row: number) {
  const last = Math.min(LOWEST_ROW, CRNOTE.length - 1);
  return row < 0 ? -row : row > last ? 2 * last - row : row;
}

function nearestOf(rows: number[], row: number) {
  return rows.reduce((best, other) => (Math.abs(other - row) < Math.abs(best - row) ? other : best));
}

function oneOf<Value>(list: readonly Value[]) {
  return list[Math.floor(Math.random() * list.length)] as Value;
}
