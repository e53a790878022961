alter table price_calls
  add column timeframe text not null default '1w' check (timeframe in ('24h', '1w', '1m', '3m')),
  add column note text,
  -- Each drawing belongs to a single call.
  add column picture text unique,
  -- The number of players who agree.
  add column fires int not null default 0,
  -- Set once enough players have reported the call. The moderator who reviews it clears this and the reports.
  add column hidden_at timestamptz;
create index on price_calls (at);

create table price_call_fires (
  call bigint not null references price_calls on delete cascade,
  player text not null references players,
  primary key (call, player)
);

create table price_call_reports (
  call bigint not null references price_calls on delete cascade,
  player text not null references players,
  primary key (call, player)
);

-- The price for calls: that of the exchange, or that of payments for small coins, which real exchanges don't list.
create function price_for_calls(asset text) returns double precision language sql stable as $$
  select coalesce(
    (select price from asset_prices where symbol = asset order by slot desc limit 1),
    coin_price(asset, now())::float
  )
$$;
