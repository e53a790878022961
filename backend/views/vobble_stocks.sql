select round as round_id, symbol, name, tv, open_price, close_price, week_high, week_low from prediction_stocks
