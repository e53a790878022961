/** Caches every player's net worth, for ranks and the map. */
import { type Call, every, once } from '../define.ts';
import { noteStandingShops } from './coins/starter-boost.ts';

const DAY = 86_400;
/** In seconds. Each run looks back twice as far, as it may be late. */
const OFTEN = 60;

/** Almost everything that changes a net worth also moves coins. */
export const newWorths = every(OFTEN, async (call) => {
  const since = new Date(call.now.getTime() - 2 * OFTEN * 1000);
  const changed = await call.all<{ player: string }>`select distinct player from ledger where at > ${since}`;
  const players = changed.map(({ player }) => player);
  await noteWorthsOf(call, players);
  await noteStandingShops(call, players);
});

/** Call this for changes that move no coins, such as purchases for $KORL. */
export function noteWorthsOf(call: Call, players: string[]) {
  return call.all`insert into worths
    select id, coalesce((select value from empires board where board.handle = players.handle limit 1), 0)
    from players where id = any(${players})
    on conflict (player) do update set value = excluded.value where worths.value <> excluded.value`;
}

/** Catches other changes, and those during downtime. */
export const allWorths = every(DAY, noteWorths);
export const firstWorths = once(noteWorths);

/** Marks the shops that keep the starter boost, in older cities. */
export const firstStandingShops = once(async (call) => {
  const known = await call.all<{ player: string }>`select player from worths`;
  await noteStandingShops(
    call,
    known.map(({ player }) => player),
  );
});

function noteWorths(call: Call) {
  return call.all`insert into worths select id, value from empires join players using (handle)
    on conflict (player) do update set value = excluded.value where worths.value <> excluded.value`;
}
