/** Caches every player's net worth, for ranks and the map. */
import { type Call, every, once } from '../define.ts';
import { markEarlyShopsOf } from './coins/starter-boost.ts';

const SECONDS_PER_DAY = 86_400;
const INTERVAL_SECONDS = 60;
/** Includes a failed run and a late one. */
const LOOKBACK_MS = 3 * INTERVAL_SECONDS * 1000;

/** Almost everything that changes a net worth also moves coins. */
export const newWorths = every(INTERVAL_SECONDS, async (call) => {
  const since = new Date(call.now.getTime() - LOOKBACK_MS);
  const changed = await call.all<{ player: string }>`select distinct player from ledger where at > ${since}`;
  const players = changed.map(({ player }) => player);
  await updateWorthsOf(call, players);
  await markEarlyShopsOf(call, players);
});

/** Call this for changes that move no coins, such as purchases for $KORL. */
export function updateWorthsOf(call: Call, players: string[]) {
  return call.all`insert into worths
    select id, coalesce((select value from empires board where board.handle = players.handle limit 1), 0)
    from players where id = any(${players})
    on conflict (player) do update set value = excluded.value where worths.value <> excluded.value`;
}

/** Catches other changes, and those during downtime. */
export const allWorths = every(SECONDS_PER_DAY, updateAllWorths);
export const firstWorths = once(updateAllWorths);

/** Marks the shops that keep the starter boost, in older cities. */
export const firstStandingShops = once(async (call) => {
  const rows = await call.all<{ player: string }>`select player from worths`;
  await markEarlyShopsOf(
    call,
    rows.map(({ player }) => player),
  );
});

function updateAllWorths(call: Call) {
  return call.all`insert into worths select id, value from empires join players using (handle)
    on conflict (player) do update set value = excluded.value where worths.value <> excluded.value`;
}
