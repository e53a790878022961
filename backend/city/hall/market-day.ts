import { DAY } from '../../../records/time.ts';
import { marketDays } from '../../content/town/market-days.ts';
import { type Call, type Reading, rentBonus, type Spell } from '../../define.ts';

/** Older factors are deleted. Rent from before counts as if the market hadn't moved. */
const FACTOR_RETENTION = 30 * DAY;

/** The change of the Nasdaq since its last opening, in per cent; 0 on days without trading. */
async function moveOfTheDay({ one, now }: Reading) {
  const opened = await one<{ at: Date }>`select
    ((${now}::timestamptz at time zone 'America/New_York' - interval '9:30')::date + time '9:30')
      at time zone 'America/New_York' as at`;
  const prices = await one<{ now: number; before: number }>`
    select price_at('IXIC', ${now}) as now, price_at('IXIC', ${opened?.at}) as before`;
  return prices ? 100 * (prices.now / prices.before - 1) : 0;
}

/** Updates the factor on all rents. */
export async function setMarketDay(call: Call) {
  const pct = Math.round(10 * (await moveOfTheDay(call))) / 10;
  const mood = marketDays.find(({ from }) => pct >= from);
  if (!mood) return;
  await call.all`insert into market_day (label, pct, mult) values (${mood.label}, ${pct}, ${mood.mult})
    on conflict (is_today) do update set label = excluded.label, pct = excluded.pct, mult = excluded.mult
    where (market_day.pct, market_day.mult) <> (excluded.pct, excluded.mult)`;
  await call.all`insert into market_moods select ${call.now}, ${mood.mult}
    where ${mood.mult}::numeric is distinct from (select mult from market_moods order by at desc limit 1)`;
  await call.all`delete from market_moods where at < ${new Date(call.now.getTime() - FACTOR_RETENTION)}
    and at < (select max(at) from market_moods)`;
}

export const marketRent = rentBonus({
  spells: (call) => call.all<Spell>`select at as from, mult as factor from market_moods order by at`,
});
