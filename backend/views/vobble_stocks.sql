-- The stocks of each week of predictions, and how they moved.
select round as round_id, symbol, name, tv, open_price, close_price, week_high, week_low from prediction_stocks
