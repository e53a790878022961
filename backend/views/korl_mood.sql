select score, desk_long_pct, pred_long, pred_short, calls_bull, calls_bear from moods order by at desc limit 1
