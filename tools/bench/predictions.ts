/*
 * Measures how long each database step of scoring predictions takes. It fills a copy of the city
 * with players and their predictions, then runs the real predictionScores with a small context
 * whose atomic passes the work on to the store and notes its duration. Steps that do nothing are
 * timed first, as a measure of what a step costs by itself.
 */
import type { Call, ServerContext } from '../../backend/define.ts';
import { openRound } from '../../backend/features/trading/predictions/rounds.ts';
import { predictionScores } from '../../backend/features/trading/predictions/scoring.ts';
import { openStore } from '../../backend/store.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { readSettings } from '../../settings.ts';
import { milliseconds, percentiles } from './times.ts';

const PLAYERS = 5_000;

/** The duration of each step that scores the week's predictions, as it blocks all other requests. */
export async function predictions() {
  const city = await copyOfTheCity();
  const database = await city.open();
  const store = openStore(database);
  const filled = await store.atomic(fill);
  // The server does this every ten minutes.
  await database.pool.query('vacuum analyze');
  const { page, server } = readSettings({});
  const times: number[] = [];
  // Holds only settings and atomic, and the cast below hides this from the type checker. If the
  // scoring comes to need more of ServerContext, it has to be added here.
  const context = {
    settings: { ...page, ...server },
    async atomic<T>(work: (call: Call) => Promise<T>) {
      let answer: T | undefined;
      times.push(
        await milliseconds(async () => {
          // The timer gives back the duration, so the result of the work leaves through a
          // variable.
          answer = await store.atomic(work);
        }),
      );
      return answer;
    },
  };
  for (let step = 0; step < 100; step++) await context.atomic((call) => call.one`select 1`);
  // Taking the times out empties the array, so these 100 steps don't count among those of the
  // scoring.
  console.log(`  a step that does nothing: ${summary(times.splice(0))}`);
  await predictionScores.runWithContext(context as unknown as ServerContext);
  // Selects no columns, as only the number of rows matters.
  const { rows } = await database.pool.query('select from predictions where points is null');
  console.log(`  ${filled.toLocaleString('en-US')} predictions, ${rows.length} of them not scored`);
  console.log(
    `  each of ${times.length} steps: ${percentiles(times)}, at most ${Math.max(...times).toFixed()} ms`,
  );
  await database.close();
  await city.remove();
}

function summary(times: number[]) {
  return `${percentiles(times)}, at most ${Math.max(...times).toFixed()} ms`;
}

async function fill(call: Call) {
  await openRound(call);
  const ago = (hours: number) => new Date(call.now.getTime() - hours * 3_600_000);
  // Moves the round into the past, so that it has already closed when the scoring runs.
  await call.all`update prediction_rounds set opens_at = ${ago(100)}, closes_at = ${ago(1)}`;
  await call.all`update prediction_stocks set open_price = latest_price(symbol) * 0.98`;
  // Each new player predicts each stock, so 10 stocks would make 50,000 rows. Targets are spread
  // from 90 to 110 percent of the latest price: for a price of 100, between 90 and 110.
  const filled = await call.all`with owners as (
      insert into accounts (kind) select 'email' from generate_series(1, ${PLAYERS}) returning id
    ), people as (
      insert into players (handle, account, created_at)
      select '@Seer' || row_number() over (), id, ${call.now} from owners returning id
    )
    insert into predictions (player, round, symbol, at, direction, leverage, target, top_pick, mult)
    select id, round, symbol, ${call.now}, 'long', 2, latest_price(symbol) * (0.9 + 0.2 * random()), false, 1
    from people, prediction_stocks returning player`;
  // Some of these players have done nothing else this week.
  await call.all`insert into race (week, player, worth_before, worth)
    select week, players.id, 0, 0 from players, prediction_rounds join race_rounds on race_rounds.id = round
    where handle like '@Seer%' and random() < 0.8`;
  return filled.length;
}
