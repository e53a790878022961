/** While the city stands still, nobody can repair anything or pay a debt: that time counts against nobody. */
import { HOUR } from '../../records/time.ts';
import { everyStart, type Reading } from '../define.ts';

/** As long as a server is up, the city does something by itself every minute. */
export const standstill = everyStart(async (call) => {
  const last = await call.one<{ at: Date | null }>`select max(done_at) as at from jobs
    where done_at <= ${call.now}`;
  if (!last?.at || call.now.getTime() - last.at.getTime() < HOUR) return;
  await call.all`insert into standstills values (${last.at}, ${call.now})
    on conflict (began_at) do update set ended_at = excluded.ended_at`;
});

/** For how many milliseconds since some time players could do something. */
export async function openSince(call: Reading, since: Date) {
  const lost = await call.one<{ seconds: number }>`select
      coalesce(sum(extract(epoch from ended_at - greatest(began_at, ${since}))), 0)::float as seconds
    from standstills where ended_at > ${since}`;
  return call.now.getTime() - since.getTime() - 1000 * (lost?.seconds ?? 0);
}
