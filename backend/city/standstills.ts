/** Extends deadlines by the city's downtime, as players can't pay, bid or repair anything then. */
import { challengeRules } from '../../records/clans/clash.ts';
import { TRADE } from '../../records/markets/trades.ts';
import { MINUTE } from '../../records/time.ts';
import { type Call, everyStart, type Reading } from '../define.ts';

/** Deadlines that pass during downtime, too. A test fails for new ones that are neither here nor extended below. */
export const UNAFFECTED = [
  // Construction, jobs, crops and deliveries continue during downtime.
  'agent_jobs.due_at',
  'agent_stocks.leaves_until',
  'farm_jobs.ready_at',
  'garden_beds.ready_at',
  'menus.served_until',
  'parks.full_at',
  'plots.ready_at',
  'task_runs.ends_at',
  'truck_orders.comes_at',
  // These times depend on real markets.
  'analyst_notes.due_at',
  'prediction_rounds.closes_at',
  'prediction_rounds.ends_at',
  'questions.resolve_at',
  // Contracts on the chain and external services have the same deadlines.
  'adviser_payments.deliver_by',
  'adviser_tasks.deliver_by',
  'agent_wallets.until',
  // These times are short, and players can start again.
  'lake_nights.until',
  'mail_links.expires_at',
  'online.until',
  'payment_holds.until',
];

/**
 * Records the downtime since the last background job, as one runs at least every minute. The scheduler also calls this
 * when a machine has slept.
 */
export const standstill = everyStart(async (call) => {
  const last = await call.one<{ at: Date | null }>`select greatest(
    (select max(done_at) from jobs where done_at <= ${call.now}), (select max(ended_at) from standstills)) as at`;
  const began = last?.at;
  const downtime = began ? call.now.getTime() - began.getTime() : 0;
  if (!began || downtime < 2 * MINUTE) return;
  await call.insert('standstills', [{ began_at: began, ended_at: call.now }]);
  const time = `${downtime} milliseconds`;
  const { now } = call;
  await call.all`update auctions set ends_at = ends_after(ends_at, ${time}, ${now})
    where closed_at is null and ends_at between ${began} and ${now}`;
  await call.all`update clashes set ends_at = ends_after(ends_at, ${time}, ${now})
    where not is_over and ends_at between ${began} and ${now}`;
  await call.all`update hot_rounds set ends_at = ends_after(ends_at, ${time}, ${now})
    where payout is null and ends_at between ${began} and ${now}`;
  await call.all`update offers set until = ends_after(until, ${time}, ${now})
    where status = 'accepted' and until between ${began} and ${now}`;
  await call.all`update promised_favours set until = ends_after(until, ${time}, ${now})
    where until between ${began} and ${now}`;
  // Open questions to other players can still be answered.
  const tradeDuration = `${TRADE.days} days`;
  await call.all`update player_trades set made_at = ends_after(made_at + ${tradeDuration}::interval, ${time}, ${now}) - ${tradeDuration}::interval
    where status = 'open' and made_at + ${tradeDuration}::interval between ${began} and ${now}`;
  const challengeDuration = `${challengeRules.hoursToAnswer} hours`;
  await call.all`update clash_challenges set at = ends_after(at + ${challengeDuration}::interval, ${time}, ${now}) - ${challengeDuration}::interval
    where at + ${challengeDuration}::interval between ${began} and ${now}`;
  const offerDuration = '7 days';
  await call.all`update offers set made_at = ends_after(made_at + ${offerDuration}::interval, ${time}, ${now}) - ${offerDuration}::interval
    where status = 'open' and made_at + ${offerDuration}::interval between ${began} and ${now}`;
  await call.all`update loans set offered_at = ends_after(offered_at + ${offerDuration}::interval, ${time}, ${now}) - ${offerDuration}::interval
    where status = 'offered' and offered_at + ${offerDuration}::interval between ${began} and ${now}`;
  // Unread notices about payments and open questions are still delivered.
  await call.all`update notices set until = ends_after(until, ${time}, ${now})
    where until between ${began} and ${now} and about ~ '^(auction|bid|clash|loan|trade) '`;
  await extendDurations(call, began, time);
});

/**
 * Extends loans, rentals, insurance and the like. Where other players are waiting, `ends_after` adds only whole days: a
 * boat rented for a day would otherwise be gone for a week in a city that is switched off every night.
 */
async function extendDurations(call: Call, began: Date, time: string) {
  const { now } = call;
  await call.all`update loans set due_at = ends_after(due_at, ${time}, ${now}) where status = 'active' and due_at > ${began}`;
  await call.all`update notices set at = ends_after(at, ${time}, ${now}) where at > ${began} and about ~ '^loan '`;
  await call.all`update craft_rides set until = ends_after(until, ${time}, ${now}) where until > ${began}`;
  await call.all`update editions set rented_until = ends_after(rented_until, ${time}, ${now}) where rented_until > ${began}`;
  await call.all`update bank_loans set lent_at = lent_at + ${time}::interval, due_at = due_at + ${time}::interval
    where due_at > ${began}`;
  await call.all`update notices set until = until + ${time}::interval
    where until > ${began} and about ~ '^(damage of|map awards|party)'`;
  await call.all`update lake_parties set ends_at = ends_at + ${time}::interval where ends_at > ${began}`;
  await call.all`update insurances set until = until + ${time}::interval where until > ${began}`;
  await call.all`update vips set until = until + ${time}::interval where until > ${began}`;
  await call.all`update boosts set ends_at = ends_at + ${time}::interval where ends_at > ${began}`;
  await call.all`update creations set featured_until = featured_until + ${time}::interval
    where featured_until > ${began}`;
}

/** The time `time` milliseconds ago, without counting downtime. */
export async function openAgo(call: Reading, time: number) {
  const ago = new Date(call.now.getTime() - time);
  const open = await call.one<{ at: Date }>`
    select ${ago}::timestamptz - coalesce(max(lost), interval '0') as at
    from (select began_at, sum(ended_at - began_at) over (order by began_at desc) as lost from standstills) known
    where began_at + lost > ${ago}`;
  return open?.at ?? ago;
}

/** Moves a start time forward by the downtime since then. */
export async function withoutDowntime(call: Reading, began: Date) {
  const open = await call.one<{ at: Date }>`
    select ${began}::timestamptz + coalesce(sum(ended_at - greatest(began_at, ${began})), interval '0') as at
    from standstills where ended_at > ${began}`;
  return open?.at ?? began;
}
