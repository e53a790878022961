import { DAY } from '../../../records/time.ts';
import { every } from '../../define.ts';

/** The mood of the traders: the average part of positions, predictions and calls that expects rising prices. */
export const moods = every(300, async (call) => {
  const since = new Date(call.now.getTime() - 14 * DAY);
  await call.all`
    with counted as (
      select
        (select round(100 * sum(case side when 'long' then qty * avg_price else 0 end) / sum(qty * avg_price))::int
          from desk_positions) as desk_long_pct,
        coalesce(longs, 0)::int as pred_long, coalesce(shorts, 0)::int as pred_short, bulls::int as calls_bull,
        bears::int as calls_bear
      from (
        select sum(longs) as longs, sum(shorts) as shorts
        from prediction_stocks join prediction_rounds using (round) where opens_at > ${since}
      ) predicted, (
        select count(*) filter (where direction = 'bull') as bulls, count(*) filter (where direction = 'bear') as bears
        from price_calls where at > ${since}
      ) called
    ), scored as (
      select round(avg(share))::int as score from counted, lateral (values
        (desk_long_pct::float),
        (100.0 * pred_long / nullif(pred_long + pred_short, 0)),
        (100.0 * calls_bull / nullif(calls_bull + calls_bear, 0))
      ) shares (share)
    )
    insert into moods (at, score, desk_long_pct, pred_long, pred_short, calls_bull, calls_bear)
    select ${call.now}, score, desk_long_pct, pred_long, pred_short, calls_bull, calls_bear
    from counted, scored
    where score is not null and not exists (
      select from (select * from moods order by at desc limit 1) last
      where (last.score, coalesce(last.desk_long_pct, -1), last.pred_long, last.pred_short, last.calls_bull, last.calls_bear)
        = (scored.score, coalesce(counted.desk_long_pct, -1), counted.pred_long, counted.pred_short, counted.calls_bull, counted.calls_bear)
    )`;
});
