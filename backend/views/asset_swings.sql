-- How far the price of each asset moves in a typical year.
select symbol, swing from assets
