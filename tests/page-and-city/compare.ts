/**
 * Compares the page with the server: asks the page which actions it offers to a player, and tries them. If only one of
 * them knows of a changed rule, players confirm a price and are refused, or can't press what they are allowed to do.
 *
 * To add an action, add a row to the file of its area, under the name of its procedure:
 *
 *     empire_upgrade: ({ plot }) => [whyNotUpgrade(plot), at(plot)],
 *
 * A row gets a random state (`state.ts`), and returns these values, or nothing if the page doesn't decide it:
 * - The page's reason to disable the action, or a falsy value. Extract a function for it if it is part of a screen.
 * - The arguments that the page would send.
 * - Refusals that players only learn when they try. Explain in the row why that is right.
 *
 * `setup` creates other data that an area needs, before the page reads the city.
 *
 * `TEST_ROUNDS=1000` sets the number of states, `TEST_SEED=5000` the first one.
 */
import { expect, test } from 'vitest';
import { testCity } from '../../backend/testing/city.ts';
import type { ArgumentsFor, Name } from '../../vobblehall/core/procedures.ts';
import { makeState, type Setup, type State } from './state.ts';

type Question<N extends Name> = [closed: unknown, args: ArgumentsFor<N>, ...lateRefusals: string[]];
/** Empty if there is nothing to compare. */
export type Answer<N extends Name> = Question<N> | false | '' | null | undefined;
type Rows = { [N in Name]?: (state: State) => Answer<N> | Promise<Answer<N>> };

const ROUNDS = Number(process.env.TEST_ROUNDS ?? 15);
const FIRST = Number(process.env.TEST_SEED ?? 1);
/** States per city. A new city starts afterwards, as each state adds a player. */
const STATES_PER_CITY = 5;
/** With this many states, every action has been allowed at least once. */
const ALL_STATES = 500;
/** Comparisons per row and state, mostly with another plot. That is faster than creating another state. */
const REPETITIONS = 8;

/** Adds the name and the seed to errors. */
async function ask<T>(name: string, seed: number, row: () => T) {
  try {
    return await row();
  } catch (cause) {
    throw new Error(`${name}, TEST_SEED=${seed}: ${cause}`, { cause });
  }
}

export function compare(rows: Rows, setup?: Setup) {
  // Like a city with its own chain.
  const city = testCity({ isPlayMoney: true });
  const allowed = new Set<string>();

  /** Returns actions that the page offers and the server refuses, or the other way round. */
  async function differencesIn(seed: number) {
    const { stateAt, player } = await makeState(city, seed, setup);
    const differences: [difference: string, example: string][] = [];
    for (const [name, row] of Object.entries(rows))
      for (let time = 0; time < REPETITIONS; time++) {
        const question = await ask(name, seed, () => row(stateAt()));
        if (!question) continue;
        const [closed, args, ...lateRefusals] = question;
        const refusal = await city.refusal(player, name, args);
        if (!refusal) allowed.add(name);
        if (Boolean(closed) === Boolean(refusal) || (refusal && lateRefusals.includes(refusal))) continue;
        const page = closed ? `keeps it closed (${closed})` : 'offers it';
        const difference = `${name}: the page ${page}, the server ${refusal ? `says ${refusal}` : 'allows it'}`;
        differences.push([difference, `TEST_SEED=${seed} ${JSON.stringify(args)}`]);
      }
    return differences;
  }

  const beginnings = Array.from(
    { length: Math.ceil(ROUNDS / STATES_PER_CITY) },
    (_, part) => FIRST + part * STATES_PER_CITY,
  );
  test.each(beginnings)('the page offers what the server allows, in states from %i on', async (first) => {
    const found = [];
    for (let seed = first; seed < Math.min(first + STATES_PER_CITY, FIRST + ROUNDS); seed++)
      found.push(...(await differencesIn(seed)));
    expect(Object.fromEntries(found)).toEqual({});
  });

  test.runIf(ROUNDS >= ALL_STATES)('every row compares an action that is allowed in some state', () => {
    expect(Object.keys(rows).filter((name) => !allowed.has(name))).toEqual([]);
  });
}
