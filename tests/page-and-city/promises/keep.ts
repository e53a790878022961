/**
 * Asks the page what something would bring a player, gets it at the city, and looks at what has come: a figure that is read
 * from a table forgets the limits by which the city pays.
 *
 * A promise joins by a row in the file of its area:
 *
 *     'a bench': async ({ plot, player }) => ({
 *       told: gainOf(bench, plot),
 *       get: () => player.empire_build({ ...at(plot), p_item: 'bench' }),
 *       came: await liftFrom(player, me),
 *     }),
 *
 * It gets a random state (`state.ts`), as rows of `compare.ts` do, and answers nothing where the page promises nothing. What
 * the city refuses counts for nothing: that it is offered, `compare.ts` finds.
 */
import { expect, test } from 'vitest';
import { testCity } from '../../../backend/testing/city.ts';
import { openBuildings } from '../../../backend/testing/land.ts';
import { type Live, makeState, readCity, type State } from '../state.ts';

export interface Promised {
  /** What the page tells before the player agrees. */
  told: number;
  get: () => Promise<unknown>;
  /** What has come of it. */
  came: () => Promise<number>;
  /** How far apart both may lie, as the city counts whole coins. */
  within: number;
}

type Rows = Record<
  string,
  (state: State) => Promised | null | undefined | Promise<Promised | null | undefined>
>;

const ROUNDS = Number(process.env.TEST_ROUNDS ?? 8);
const FIRST = Number(process.env.TEST_SEED ?? 1);
/** Each row is asked so often in a state, as most things count only up to a limit. */
const TIMES = 3;

export function keep(rows: Rows, live?: Live) {
  const city = testCity({ isPlayMoney: true });
  const compared = new Set<string>();

  const seeds = Array.from({ length: ROUNDS }, (_, index) => FIRST + index);
  test.each(seeds)('what the page promises comes, in state %i', async (seed) => {
    const { stateAt, player } = await makeState(city, seed, live);
    const differences = [];
    for (const [name, row] of Object.entries(rows))
      for (let time = 0; time < TIMES; time++) {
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
