/** Records the networks of players as hashes, to detect players who share a home. */
import { createHmac } from 'node:crypto';
import { dayOf } from '../../records/day.ts';
import type { Session } from '../call.ts';
import type { Store } from '../store.ts';

export type Networks = ReturnType<typeof createNetworkLog>;

/** More players than usually share an address. */
const PROXY_WARNING_COUNT = 10;

export function createNetworkLog(store: Pick<Store, 'atomic'>, key: string) {
  let today = '';
  /** Today's records by account and network, so that each is only written once. */
  const recorded = new Map<string, Promise<boolean>>();
  let hasWarned = false;

  /** Warns if all players come from one address, since they would seem to share a home. */
  function warnOfProxy(from: string) {
    if (hasWarned || recorded.size !== PROXY_WARNING_COUNT) return;
    hasWarned = [...recorded.keys()].every((record) => record.endsWith(` ${from}`));
    if (!hasWarned) return;
    console.warn(
      `All ${recorded.size} players of today came from ${from}. If they come through a proxy, it has to add their addresses to X-Forwarded-For.`,
    );
  }

  async function write({ account }: Session, from: string) {
    const network = createHmac('sha256', key).update(`network ${from}`).digest('base64url');
    return store.atomic(async (call) => {
      const player = await call.one<{ id: string }>`select id from players where account = ${account}`;
      if (player)
        await call.all`insert into whereabouts values (${player.id}, ${dayOf(call.now)}, ${network}, false)
          on conflict do nothing`;
      return Boolean(player);
    });
  }

  return {
    /** Await this before the player's call, which may depend on who shares a home. */
    async record(session: Session, from: string) {
      const day = dayOf(new Date());
      if (day !== today) recorded.clear();
      today = day;
      const record = `${session.account} ${from}`;
      const pending = recorded.get(record);
      if (pending) return void (await pending);
      const writing = write(session, from);
      recorded.set(record, writing);
      warnOfProxy(from);
      // Accounts without a player can't be recorded yet.
      const isRecorded = await writing.catch((error) => {
        recorded.delete(record);
        throw error;
      });
      if (!isRecorded) recorded.delete(record);
    },
  };
}
