-- The assets of the market. Prices move around `usual`, by `swing` in a typical year.
create table assets (
  symbol text primary key,
  usual double precision not null,
  swing double precision not null,
  -- Stocks are only traded while the New York exchange is open, coins always.
  is_coin boolean not null
);

insert into assets values
  ('AVAX', 24, 0.8, true), ('KORL', 0.0004, 1.1, true), ('PEAK', 0.02, 1.2, true),
  ('AAPL', 228, 0.25, false), ('TSLA', 310, 0.6, false), ('NVDA', 142, 0.5, false),
  ('MSFT', 430, 0.22, false), ('AMZN', 205, 0.3, false), ('META', 590, 0.35, false),
  ('GOOGL', 178, 0.28, false), ('NFLX', 880, 0.35, false), ('COIN', 265, 0.75, false),
  ('AMD', 138, 0.5, false), ('PLTR', 68, 0.7, false), ('JPM', 238, 0.22, false),
  ('KO', 63, 0.13, false), ('DIS', 110, 0.25, false), ('NKE', 76, 0.28, false),
  ('WMT', 92, 0.18, false), ('V', 310, 0.18, false), ('BA', 165, 0.35, false),
  ('MCD', 295, 0.16, false), ('IBM', 222, 0.22, false), ('GS', 575, 0.26, false),
  ('UBER', 70, 0.38, false);

-- The seconds for which an asset had been traded until a time.
create function seconds_traded(is_coin boolean, at timestamptz) returns double precision
language sql stable as $$
  select case when is_coin then extract(epoch from at) else
    23400 * (5 * floor((day - date '2024-01-01') / 7.0) + least(weekday, 5))
    + case when weekday < 5 then least(greatest(extract(epoch from time - time '9:30'), 0), 23400) else 0 end
  end
  from (select at at time zone 'America/New_York' as local) here,
    lateral (select local::date as day, local::time as time, extract(isodow from local) - 1 as weekday) parts
$$;

-- The price of an asset at any time, also in the past. Adds up waves with periods from a minute to half a year, whose
-- heights depend only on the symbol. So prices need no storage, and restarts don't change them.
create function price_at(asset text, at timestamptz) returns numeric
language sql stable as $$
  select round((usual * exp(swing * sum(
    sqrt(length / case when is_coin then 31557600 else 5896800 end)
    * (one + (other - one) * part * part * (3 - 2 * part)) / 9223372036854775807
  )))::numeric, 8)
  from assets, seconds_traded(is_coin, at) traded, generate_series(0, 18) wave,
    lateral (select 60 * 2 ^ wave as length) its,
    lateral (select floor(traded / length)::bigint as number, traded / length - floor(traded / length) as part) now,
    lateral (select hashtextextended(symbol || wave, number)::double precision as one,
      hashtextextended(symbol || wave, number + 1)::double precision as other) heights
  where symbol = asset
  group by symbol
$$;
