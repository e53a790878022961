/**
 * Asks the page what it would offer a player, and tries the same at the city. Each judges by what it knows: where a rule
 * changes on one side alone, players agree to a price and are refused, or find closed what they may do.
 *
 * An action joins by a row in the file of its area, under the name of its procedure:
 *
 *     empire_upgrade: ({ plot }) => [whyNotUpgrade(plot), at(plot)],
 *
 * It gets a random state (`state.ts`), and tells first what the page's own judgement is: anything that is true keeps the
 * action closed. A judgement that stands in the middle of a screen becomes a function that the screen calls, too. What
 * follows is what the page would send. A row answers nothing where the page says nothing about it. Refusals at the end
 * are those that players only hear of when they try; say there why that is right.
 *
 * Areas that need more than land and coins have it made by `live`, before the page reads the city.
 *
 * `TEST_ROUNDS=1000` asks in as many states, and `TEST_SEED=5000` begins with that one.
 */
import { expect, test } from 'vitest';
import { testCity } from '../../backend/testing/city.ts';
import type { Given, Name } from '../../vobblehall/core/procedures.ts';
import { type Live, makeState, type State } from './state.ts';

type Question<N extends Name> = [closed: unknown, args: Given<N>, ...heard: string[]];
/** What a row tells, if it has anything to ask. */
export type Answer<N extends Name> = Question<N> | false | '' | null | undefined;
type Rows = { [N in Name]?: (state: State) => Answer<N> | Promise<Answer<N>> };

const ROUNDS = Number(process.env.TEST_ROUNDS ?? 15);
const FIRST = Number(process.env.TEST_SEED ?? 1);
/** After so many states, the city begins anew: it grows by a player with each. */
const AT_ONCE = 5;
/** In so many, everything that can happen has happened. */
const MANY = 500;
/** So often each row is asked in a state, mostly about another plot: that takes less time than another state. */
const TIMES = 8;

/** What the page can't even ask the city names its state, too. */
async function ask<T>(name: string, seed: number, row: () => T) {
  try {
    return await row();
  } catch (cause) {
    throw new Error(`${name}, TEST_SEED=${seed}: ${cause}`, { cause });
  }
}

export function compare(rows: Rows, live?: Live) {
  // As in a city that has its own chain.
  const city = testCity({ isPlayMoney: true });
  const allowed = new Set<string>();

  /** What the page offers and the city refuses in a state, or the other way round. */
  async function differencesIn(seed: number) {
    const { stateAt, player } = await makeState(city, seed, live);
    const differences: [difference: string, example: string][] = [];
    for (const [name, row] of Object.entries(rows))
      for (let time = 0; time < TIMES; time++) {
        const question = await ask(name, seed, () => row(stateAt()));
        if (!question) continue;
        const [closed, args, ...heard] = question;
        const refusal = await city.refusal(player, name, args);
        if (!refusal) allowed.add(name);
        if (Boolean(closed) === Boolean(refusal) || (refusal && heard.includes(refusal))) continue;
        const page = closed ? `keeps it closed (${closed})` : 'offers it';
        const difference = `${name}: the page ${page}, the city ${refusal ? `says ${refusal}` : 'allows it'}`;
        differences.push([difference, `TEST_SEED=${seed} ${JSON.stringify(args)}`]);
      }
    return differences;
  }

  const beginnings = Array.from({ length: Math.ceil(ROUNDS / AT_ONCE) }, (_, part) => FIRST + part * AT_ONCE);
  test.each(beginnings)('the page offers what the city allows, in states from %i on', async (first) => {
    const found = [];
    for (let seed = first; seed < Math.min(first + AT_ONCE, FIRST + ROUNDS); seed++)
      found.push(...(await differencesIn(seed)));
    expect(Object.fromEntries(found)).toEqual({});
  });

  test.runIf(ROUNDS >= MANY)('each action is allowed in some state: else a row compares nothing', () => {
    expect(Object.keys(rows).filter((name) => !allowed.has(name))).toEqual([]);
  });
}
