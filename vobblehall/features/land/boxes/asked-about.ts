import { plotKey } from '../../../../records/plots.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { refreshCard } from '../card.ts';

/** As the server's procedures name it. */
interface Place {
  p_x: number;
  p_y: number;
}

const known = new Map<string, { load: object; answer?: unknown }>();

/**
 * What the server says about a building, for its card: asked with each load of the city, and shown until the next answer
 * has come. Nothing while none is known, and where the server refuses one.
 */
export function askedAbout<Answer>(what: string, plot: Plot, ask: (place: Place) => Promise<Answer>) {
  const key = `${what} ${plotKey(plot.x, plot.y)}`;
  const last = known.get(key);
  // Each load begins this record anew.
  if (last?.load === ZEZO.rate) return last.answer as Answer | undefined;
  const asked = { load: ZEZO.rate, answer: last?.answer };
  known.set(key, asked);
  ask({ p_x: plot.x, p_y: plot.y }).then(
    (answer) => {
      const isNews = JSON.stringify(answer) !== JSON.stringify(asked.answer);
      asked.answer = answer;
      if (isNews) refreshCard(plot);
    },
    () => {},
  );
  return last?.answer as Answer | undefined;
}
