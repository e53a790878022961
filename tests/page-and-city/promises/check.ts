/**
 * Checks promised gains: reads from the page what an action would bring, performs it on the server, and compares the
 * result. Values that the page takes from a table may ignore the server's limits.
 *
 * To add a promise, add a row to the file of its area:
 *
 *     'a bench': async ({ plot, player }) => ({
 *       told: gainOf(bench, plot),
 *       get: () => player.empire_build({ ...at(plot), p_item: 'bench' }),
 *       came: await liftFrom(player, me),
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
  told: number;
  get: () => Promise<unknown>;
  /** Returns the actual gain. */
  came: () => Promise<number>;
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

export function keep(rows: Rows, live?: Setup) {
  const city = testCity({ isPlayMoney: true });
  const compared = new Set<string>();

  const seeds = Array.from({ length: ROUNDS }, (_, index) => FIRST + index);
  test.each(seeds)("the page's promises are true in state %i", async (seed) => {
    const { stateAt, player } = await makeState(city, seed, live);
    const differences = [];
    for (const [name, row] of Object.entries(rows))
      for (let time = 0; time < REPETITIONS; time++) {
        const me = await readCity(city, player, `@Anna${seed}`);
        const promised = await row({ ...stateAt(), me });
        if (!promised) continue;
        const { told, get, came, within } = promised;
        const isRefused = await get().then(
          () => false,
          () => true,
        );
        if (isRefused) continue;
        await openBuildings(city);
        const is = await came();
        compared.add(name);
        if (Math.abs(is - told) > within)
          differences.push(`${name}: ${told} promised, ${is.toFixed(2)} came`);
      }
    expect(differences).toEqual([]);
  });

  test('each row has compared something', () => {
    expect(Object.keys(rows).filter((name) => !compared.has(name))).toEqual([]);
  });
}
