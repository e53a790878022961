import { plotKey } from '../../../records/plots.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { refreshCard } from './card.ts';

/** As most of the server's procedures name it. */
interface Place {
  p_x: number;
  p_y: number;
}

type Answers = Record<string, unknown>;

/** By the load of the city that they belong to, which begins its record of rents anew. */
const others = new WeakMap<object, Record<string, Answers>>();
/** The last answers. They are shown until the new ones come, as a button must not go away under the player's finger. */
const before = new Map<string, unknown>();

/**
 * What the server says about a plot, for its card: asked once after each load of the city, and again when that fails.
 * Undefined while nothing is known.
 */
export function asked<Answer>(what: string, plot: Plot, ask: (place: Place) => Promise<Answer>) {
  const answers = answersTo(what);
  const key = plotKey(plot.x, plot.y);
  // Each plot that somebody buys makes the next one dearer.
  const known = what === 'land' ? `land ${ZEZO.acts ?? 0} ${key}` : what + key;
  const last = before.get(known) as Answer | undefined;
  if (key in answers) return last;
  answers[key] = '…';
  ask({ p_x: plot.x, p_y: plot.y }).then(
    (answer) => {
      answers[key] = answer;
      before.set(known, answer);
      const isNews = JSON.stringify(answer) !== JSON.stringify(last);
      if (isNews && answers === answersTo(what)) refreshCard(plot);
    },
    () => delete answers[key],
  );
  return last;
}

/** What the player has just paid for is not told as it was before: they would pay again. */
export function forgetAsked(what: string, plot: Plot) {
  const key = plotKey(plot.x, plot.y);
  before.delete(what + key);
  delete answersTo(what)[key];
  refreshCard(plot);
}

/** Land prices and rents have their places in the city's state. */
function answersTo(what: string): Answers {
  if (what === 'land' || what === 'rate') return ZEZO[what];
  const known = others.get(ZEZO.rate) ?? {};
  others.set(ZEZO.rate, known);
  known[what] ??= {};
  return known[what];
}
