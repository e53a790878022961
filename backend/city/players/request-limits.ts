/** Limits how often players can ask each other for something, and how soon again after a refusal. */
import { DAY } from '../../../records/time.ts';
import { type Call, need } from '../../define.ts';

/** `noHolds` is the days for which a refusal is valid. */
const RULES = {
  'to follow': { aDay: 3, noHolds: 7 },
  'to join': { aDay: 3, noHolds: 1 },
  'for a clash': { aDay: 3, noHolds: 1 },
  'for a duel': { aDay: 3, noHolds: 1 },
  // The next offer may have better terms.
  'for a loan': { aDay: 10, noHolds: 0 },
};

/** A request between two players, or two clans. */
export interface Ask {
  kind: keyof typeof RULES;
  asker: string | number;
  asked: string | number;
}

function daysAgo({ now }: Call, days: number) {
  return new Date(now.getTime() - days * DAY);
}

export async function isRefused(call: Call, { kind, asker, asked }: Ask) {
  const refusal =
    await call.one`select from asks where what = ${kind} and asker = ${asker} and asked = ${asked}
    and refused_at > ${daysAgo(call, RULES[kind].noHolds)}`;
  return Boolean(refusal);
}

export async function recordRequest(call: Call, { kind, asker, asked }: Ask) {
  const { aDay, noHolds } = RULES[kind];
  await call.all`delete from asks where asker = ${asker} and greatest(at, refused_at) < ${daysAgo(call, 7)}`;
  const earlier = await call.one<{ times: number; no: boolean | null }>`
    select count(*) filter (where at > ${daysAgo(call, 1)}) as times, bool_or(refused_at > ${daysAgo(call, noHolds)}) as no
    from asks where what = ${kind} and asker = ${asker} and asked = ${asked}`;
  need(earlier && earlier.times < aDay && !earlier.no, 'asked_lately');
  await call.all`insert into asks values (${kind}, ${asker}, ${asked}, ${call.now})`;
}

/** The request itself may already be deleted. */
export function recordRefusal(call: Call, { kind, asker, asked }: Ask) {
  return call.all`with refused as (
      update asks set refused_at = ${call.now}
      where what = ${kind} and asker = ${asker} and asked = ${asked} and refused_at is null returning at
    )
    insert into asks select ${kind}, ${asker}, ${asked}, '-infinity', ${call.now}
    where not exists (select from refused)`;
}
