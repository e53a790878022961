import { HOUR } from '../../../records/time.ts';
import type { Reading } from '../../define.ts';

/** From 9:30 to 16:00 in New York. */
const SESSION_MS = 6.5 * HOUR;

/** The last and the next session of stocks and funds. Holidays count as normal weekdays. */
export async function tradingHours({ one, now }: Pick<Reading, 'one' | 'now'>) {
  const hours = await one<{ opened: Date; next: Date }>`
    select max(opens) filter (where opens <= ${now}) as opened, min(opens) filter (where opens > ${now}) as next
    from generate_series(-4, 4) days,
      lateral (select (${now}::timestamptz at time zone 'America/New_York')::date + days as day) its,
      lateral (select (day + time '9:30') at time zone 'America/New_York' as opens) bell
    where extract(isodow from day) < 6`;
  if (!hours) throw new Error('no day of trading');
  const closed = new Date(hours.opened.getTime() + SESSION_MS);
  return { ...hours, closed, isOpen: now < closed };
}
