import { plotKey } from '../../../records/plots.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { refreshCard } from './card.ts';

interface PlotArguments {
  p_x: number;
  p_y: number;
}

type Answers = Record<string, unknown>;

/** Cached answers, by the load of the city that they belong to: `ZEZO.rate` is a new object after each load. */
const answersByLoad = new WeakMap<object, Record<string, Answers>>();
/** The previous answers, shown until new ones arrive. Otherwise, buttons would disappear under the player's finger. */
const previousAnswers = new Map<string, unknown>();

/** Returns the server's answer about a plot, or undefined until it is known. Cached until the city is reloaded. */
export function plotAnswer<Answer>(
  question: string,
  plot: Plot,
  ask: (place: PlotArguments) => Promise<Answer>,
) {
  const answers = answersTo(question);
  const key = plotKey(plot.x, plot.y);
  // Each purchase raises the price of other land, so older answers don't count.
  const cacheKey = question === 'land' ? `land ${ZEZO.acts ?? 0} ${key}` : question + key;
  const last = previousAnswers.get(cacheKey) as Answer | undefined;
  if (key in answers) return last;
  answers[key] = '…';
  ask({ p_x: plot.x, p_y: plot.y }).then(
    (answer) => {
      answers[key] = answer;
      previousAnswers.set(cacheKey, answer);
      const isNews = JSON.stringify(answer) !== JSON.stringify(last);
      if (isNews && answers === answersTo(question)) refreshCard(plot);
    },
    () => delete answers[key],
  );
  return last;
}

/** Call this after a payment. With the old answer on the card, players would pay again. */
export function clearPlotAnswer(question: string, plot: Plot) {
  const key = plotKey(plot.x, plot.y);
  previousAnswers.delete(question + key);
  delete answersTo(question)[key];
  refreshCard(plot);
}

/** Land prices and rents are stored in the city's state. */
function answersTo(question: string): Answers {
  if (question === 'land' || question === 'rate') return ZEZO[question];
  const cached = answersByLoad.get(ZEZO.rate) ?? {};
  answersByLoad.set(ZEZO.rate, cached);
  cached[question] ??= {};
  return cached[question];
}
