/**
 * Checks promised gains: reads from the page what an action would bring, performs it on the server, and compares the
 * result. Values that the page takes from a table may ignore the server's limits.
 *
 * To add a promise, add a row to the file of its area:
 *
 *     'a bench': async ({ plot, player }) => ({
 *       promised: gainOf(bench, plot),
 *       get: () => player.empire_build({ ...at(plot), p_item: 'bench' }),
 *       ...(await measureIncrease(player, me)),
 *     }),
 *
 * A row gets a random state (`state.ts`) like those of `compare.ts`, and returns nothing if the page promises nothing.
 * Refused actions are skipped, as `compare.ts` finds those.
 */
import { expect, test } from 'vitest';
import { testCity } from '../../../backend/testing/city.ts';
import { openBuildings } from '../../../backend/testing/land.ts';
import { makeState, readCity, type Setup, type State } from '../state.ts';

export interface Promised {
  /** The value that the page shows before the player agrees. */
  promised: number;
  get: () => Promise<unknown>;
  /** Returns the actual gain. */
  measure: () => Promise<number>;
  /** The allowed difference, as the server rounds to whole coins. */
  within: number;
}

type Rows = Record<
  string,
  (state: State) => Promised | null | undefined | Promise<Promised | null | undefined>
>;

const ROUNDS = Number(process.env.TEST_ROUNDS ?? 8);
const FIRST = Number(process.env.TEST_SEED ?? 1);
/** Repetitions per row and state, as most gains have a limit. */
const REPETITIONS = 3;

export function testPromises(rows: Rows, live?: Setup) {
  const city = testCity({ isPlayMoney: true });
  const compared = new Set<string>();

  const seeds = Array.from({ length: ROUNDS }, (_, index) => FIRST + index);
  test.each(seeds)("the page's promises are true in state %i", async (seed) => {
    const { stateAt, player } = await makeState(city, seed, live);
    const differences = [];
    for (const [name, row] of Object.entries(rows))
      for (let time = 0; time < REPETITIONS; time++) {
        const me = await readCity(city, player, `@Anna${seed}`);
        const promise = await row({ ...stateAt(), me });
        if (!promise) continue;
        const { promised, get, measure, within } = promise;
        const isRefused = await get().then(
          () => false,
          () => true,
        );
        if (isRefused) continue;
        await openBuildings(city);
        const gain = await measure();
        compared.add(name);
        if (Math.abs(gain - promised) > within)
          differences.push(`${name}: ${promised} promised, but the gain was ${gain.toFixed(2)}`);
      }
    expect(differences).toEqual([]);
  });

  test('each row has compared something', () => {
    expect(Object.keys(rows).filter((name) => !compared.has(name))).toEqual([]);
  });
}
