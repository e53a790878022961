import { dayOf } from '../../../records/day.ts';
import { refundOf } from '../../../records/money/companies.ts';
import { type Company, companies } from '../../content/town/companies.ts';
import { firstPrices } from '../../content/zezo-exchange/listings.ts';
import { tryOrLog } from '../../database/batches.ts';
import { type Call, everyWithContext, ledger, type Reading, type ServerContext } from '../../define.ts';
import { dividend, sharesOf } from '../economy/markets/companies.ts';
import { liveliness, sellingPrice } from '../economy/markets/zezo-exchange.ts';

export const dividendCoins = ledger({ dividends: { income: 'rent' } });

/** The ledger's name for buying and selling shares. */
export const SHARES = 'shares';

/** Dividends depend on a week's income, so that companies still pay after a day without customers. */
const INCOME_DAYS = 7;
/** Days that make up the usual income. */
const USUAL_DAYS = 28;

/** Owners per transaction. */
const BATCH_SIZE = 2000;

/** The ledger's names of the company's income. */
function kindsOf({ rules }: Reading, { earnsFrom }: Company) {
  return Object.entries(rules.ledger).flatMap(([kind, { paidFor }]) =>
    paidFor && earnsFrom.includes(paidFor) ? kind : [],
  );
}

/** The number grows with the city, and is never lower than the shares owned. */
export async function sharesNow({ one }: Reading) {
  const counts = await one<{ players: number; owned: number }>`select
    coalesce((select count from tallies where rows_of = 'players'), 0) as players,
    (select coalesce(max(count), 0) from company_sums) as owned`;
  return Math.max(sharesOf(counts?.players ?? 0), counts?.owned ?? 0);
}

export async function refundNow(call: Reading, code: string, count: number) {
  const first = companies.find((company) => company.code === code)?.price ?? 0;
  const all = await call.one<{
    owned: number;
  }>`select count as owned from company_sums where company = ${code}`;
  return refundOf(first, count, all?.owned ?? count, await sharesNow(call));
}

/** The newest shares go first, as they haven't earned anything yet. Returns the price. */
export async function takeSharesBack(call: Call, player: string, code: string, count: number) {
  const refund = await refundNow(call, code, count);
  await call.all`update company_shares set count = count - ${count}, counted = least(counted, count - ${count})
    where player = ${player} and company = ${code}`;
  await call.pay(player, refund, SHARES);
  return refund;
}

/** Pays whole coins. Fractions stay. */
export async function takeDividends(call: Call, player: string) {
  const due = await call.all<{ paid: number }>`with due as (
      select player, company, floor(dividends) as paid from company_shares where player = ${player}
    )
    update company_shares set dividends = dividends - paid from due
    where company_shares.player = due.player and company_shares.company = due.company returning paid`;
  const paid = due.reduce((sum, each) => sum + each.paid, 0);
  if (paid) await call.pay(player, paid, 'dividends');
  return paid;
}

/** Income from customers, recently and usually. */
async function paidADay(call: Reading, company: Company, day: string) {
  const paid = await call.one<{ lately: number; all: number; days: number }>`select
      coalesce(-sum(delta) filter (where at >= ends - ${INCOME_DAYS} * interval '1 day'), 0) as lately,
      coalesce(-sum(delta), 0) as all,
      coalesce(ceil(extract(epoch from ends - min(at)) / 86400), 1)::int as days
    from ledger, (select (${day}::date + 1)::timestamp at time zone 'Europe/Amsterdam' as ends) day
    where kind = any(${kindsOf(call, company)}) and delta < 0
      and at >= ends - ${USUAL_DAYS} * interval '1 day' and at < ends
    group by ends`;
  const { lately, all, days } = paid ?? { lately: 0, all: 0, days: 1 };
  const { residents = 0 } = company;
  // A new city has fewer days to compare.
  return {
    lately: residents + lately / INCOME_DAYS,
    usual: residents + all / days,
    thisWeek: residents + lately / Math.min(INCOME_DAYS, days),
  };
}

/** Sets the dividend per share for a day. */
async function openDay(call: Call, company: Company, day: string) {
  const { code } = company;
  const { lately, usual, thisWeek } = await paidADay(call, company, day);
  const traded = await call.one<{ owned: number }>`select traded as owned from company_sums
    where company = ${code}`;
  const each = dividend(company, lately, (await sharesNow(call)) + (traded?.owned ?? 0));
  const korl = sellingPrice(firstPrices[code] ?? 0, liveliness(thisWeek, usual));
  await call.insert('company_days', [{ day, company: code, per_share: each, korl, paid_to: '' }]);
}

/** Pays the next owners for an open day, and closes it after the last one. Returns whether there was one. */
function payDividends(call: Call, { code }: Company) {
  return call.one`with today as (
      select day, per_share, paid_to from company_days where company = ${code} and paid_to is not null
    ), owners as (
      select company_shares.player from company_shares, today
      where company = ${code} and company_shares.player > paid_to order by company_shares.player limit ${BATCH_SIZE}
    ), paid as (
      update company_shares set dividends = dividends + (counted + traded_counted) * per_share,
        counted = count, traded_counted = traded
      from today where company = ${code} and company_shares.player in (select player from owners)
    )
    update company_days set paid_to = (select max(player) from owners) from today
    where company = ${code} and company_days.day = today.day returning company_days.day`;
}

/** Also pays for days of downtime. */
export async function payAllDividends({ atomic }: Pick<ServerContext, 'atomic'>) {
  for (const company of companies)
    while (
      await tryOrLog(
        `pay the dividends of ${company.code}`,
        atomic((call) => payNext(call, company)),
      )
    );
}

export const companyDays = everyWithContext(600, payAllDividends);

async function payNext(call: Call, company: Company) {
  if (await payDividends(call, company)) return true;
  const today = dayOf(call.now);
  const next = await call.one<{ day: string }>`select coalesce(max(day) + 1, ${today}::date - 1) as day
    from company_days where company = ${company.code}`;
  if (!next || next.day >= today) return false;
  await openDay(call, company, next.day);
  return true;
}
