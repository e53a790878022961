import { openStore } from '../store.ts';
import { copyOfTheCity } from './founded-city.ts';

/** Creates players who act at the same time, each on a connection of their own if the database supports it. */
export async function openCrowd(count: number) {
  const copy = await copyOfTheCity();
  const database = await copy.open();
  const store = openStore(database);
  const sessions = await Promise.all(
    Array.from({ length: count }, (_, index) =>
      store.atomic(async (call) => {
        const account = await call.one<{
          id: string;
        }>`insert into accounts (kind) values ('email') returning id`;
        const player = await call.one<{ id: string }>`insert into players (handle, account)
          values (${`@Buyer${index}`}, ${account?.id}) returning id`;
        await call.pay(player?.id ?? '', 10_000, 'welcome');
        return call.one<{ id: string; account: string }>`
          insert into sessions (account, refresh_token) values (${account?.id}, ${String(index)}) returning *`;
      }),
    ),
  );
  return {
    store,
    pool: database.pool,
    /** Runs the same transaction for all players, and returns the errors. */
    async refusals(work: Parameters<typeof store.atomic>[0]) {
      const answers = await Promise.allSettled(sessions.map((session) => store.atomic(work, session)));
      return answers.flatMap((answer) => (answer.status === 'rejected' ? [answer.reason.message] : []));
    },
    async close() {
      await database.close();
      await copy.remove();
    },
  };
}
