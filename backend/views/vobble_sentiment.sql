-- What all players together expect.
select round as round_id, symbol, longs, shorts, avg_target from prediction_stocks where longs + shorts > 0
