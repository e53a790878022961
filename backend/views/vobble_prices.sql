select symbol, coin_price(symbol, now()) as price, date_trunc('minute', now()) as updated_at from assets
