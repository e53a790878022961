import { type Face, reel } from '../../../../records/leisure/arcade.ts';
import { randomItem } from '../../../shared/chance.ts';
import { el } from '../../../shared/elements.ts';
import { faceOf } from './faces.ts';

const FACES = Object.keys(reel) as Face[];
/** Symbols per round of a spinning reel. */
const SYMBOLS_PER_ROUND = 8;
const ROUND_MS = 520;
const STOP_MS = 480;

/** A reel of the slot machine. Shows three symbols, of which the middle one counts. */
export function makeReel(first: Face) {
  const window = el('div', 'creel');
  const strip = el('div');
  window.append(strip);
  let turning: Animation | undefined;
  show([randomItem(FACES), first, randomItem(FACES)]);

  function show(faces: Face[]) {
    strip.replaceChildren(...faces.map(faceOf));
  }

  return {
    window,
    turn() {
      window.classList.remove('won');
      const round = Array.from({ length: SYMBOLS_PER_ROUND }, () => randomItem(FACES));
      show([...round, ...round.slice(0, 3)]);
      const start = `${(-100 * SYMBOLS_PER_ROUND) / (SYMBOLS_PER_ROUND + 3)}%`;
      turning = strip.animate(
        { translate: [`0 ${start}`, '0 0'] },
        { duration: ROUND_MS, iterations: Number.POSITIVE_INFINITY },
      );
    },
    /** Stops with this symbol in the middle. */
    async stop(face: Face) {
      turning?.cancel();
      const others = Array.from({ length: 5 }, () => randomItem(FACES));
      show([randomItem(FACES), face, ...others]);
      const start = `${(-100 * 4) / 7}%`;
      const easing = 'cubic-bezier(0.2, 1.25, 0.45, 1)';
      await strip.animate({ translate: [`0 ${start}`, '0 0'] }, { duration: STOP_MS, easing }).finished;
    },
    /** Stops at once, after a refusal. */
    halt: () => turning?.pause(),
  };
}
