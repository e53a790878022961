import { plotKey } from '../../../records/plots.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { refreshCard } from './card.ts';

/** The last answers. They are shown until the new ones come, as a button must not go away under the player's finger. */
const before = new Map<string, number>();

/**
 * What the server says about a plot: asked once after each load of the city, and again when that fails. Undefined
 * while nothing is known.
 */
export function asked(what: 'land' | 'rate', plot: Plot, ask: () => Promise<number>) {
  const answers = ZEZO[what];
  const key = plotKey(plot.x, plot.y);
  const answer = answers[key];
  if (typeof answer === 'number') return answer;
  if (!answer) {
    answers[key] = '…';
    ask().then(
      (number) => {
        answers[key] = number;
        before.set(what + key, number);
        if (answers === ZEZO[what]) refreshCard(plot);
      },
      () => delete answers[key],
    );
  }
  return before.get(what + key);
}
