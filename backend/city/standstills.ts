/**
 * While the city stands still, nobody can repair anything, pay or bid: that time counts against nobody, and what would have
 * ended then goes on from where it was.
 */
import { MINUTE } from '../../records/time.ts';
import { everyStart, type Reading } from '../define.ts';
import { goOn } from './markets/hot-rounds.ts';

/** As long as a server is up, the city does something by itself every minute. */
export const standstill = everyStart(async (call) => {
  const last = await call.one<{ at: Date | null }>`select greatest(
    (select max(done_at) from jobs where done_at <= ${call.now}), (select max(ended_at) from standstills)) as at`;
  const began = last?.at;
  const lost = began ? call.now.getTime() - began.getTime() : 0;
  if (!began || lost < 2 * MINUTE) return;
  await call.fill('standstills', [{ began_at: began, ended_at: call.now }]);
  await call.all`update auctions set ends_at = ends_at + make_interval(secs => ${lost / 1000})
    where closed_at is null and ends_at between ${began} and ${call.now}`;
  await call.all`update clashes set ends_at = ends_at + make_interval(secs => ${lost / 1000})
    where not is_over and ends_at between ${began} and ${call.now}`;
  await call.all`update offers set until = until + make_interval(secs => ${lost / 1000})
    where status = 'accepted' and until between ${began} and ${call.now}`;
  await call.all`update promised_favours set until = until + make_interval(secs => ${lost / 1000})
    where until between ${began} and ${call.now}`;
  // Whoever hasn't heard yet of what they have to pay or to repair still does.
  await call.all`update notices set until = until + make_interval(secs => ${lost / 1000})
    where until between ${began} and ${call.now} and about ~ '^(auction|damage of) '`;
  await goOn(call, began);
});

/** For how many milliseconds since some time players could do something. */
export async function openSince(call: Reading, since: Date) {
  const lost = await call.one<{ seconds: number }>`select
      coalesce(sum(extract(epoch from ended_at - greatest(began_at, ${since}))), 0)::float as seconds
    from standstills where ended_at > ${since}`;
  return call.now.getTime() - since.getTime() - 1000 * (lost?.seconds ?? 0);
}
