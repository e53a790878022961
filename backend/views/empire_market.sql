select label, pct, mult from market_day
