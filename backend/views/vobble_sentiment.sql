select round as round_id, symbol, longs, shorts, people, avg_target from prediction_stocks where longs + shorts > 0
