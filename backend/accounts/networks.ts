/** Notes on which networks players are, so that homes are known. Nobody can read an address from it. */
import { createHmac } from 'node:crypto';
import { dayOf } from '../../records/day.ts';
import type { Session } from '../call.ts';
import type { Store } from '../store.ts';

export type Networks = ReturnType<typeof networksOf>;

/** So many players seldom come from one address. */
const MANY = 10;

export function networksOf(store: Pick<Store, 'atomic'>, key: string) {
  let today = '';
  /** Who was noted where today: pages call all the time. */
  const noted = new Map<string, Promise<boolean>>();
  let hasWarned = false;

  /** Once, as what follows is hard to explain: all of them seem to share a home. */
  function warnOfProxy(from: string) {
    if (hasWarned || noted.size !== MANY) return;
    hasWarned = [...noted.keys()].every((visit) => visit.endsWith(` ${from}`));
    if (!hasWarned) return;
    console.warn(
      `All ${noted.size} players of today came from ${from}. If they come through a proxy, it has to add their addresses to X-Forwarded-For.`,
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
    /** To be waited for, as what the player does next may depend on it. */
    async note(session: Session, from: string) {
      const day = dayOf(new Date());
      if (day !== today) noted.clear();
      today = day;
      const visit = `${session.account} ${from}`;
      const known = noted.get(visit);
      if (known) return void (await known);
      const writing = write(session, from);
      noted.set(visit, writing);
      warnOfProxy(from);
      // An account without a name is no player yet.
      const isNoted = await writing.catch((error) => {
        noted.delete(visit);
        throw error;
      });
      if (!isNoted) noted.delete(visit);
    },
  };
}
