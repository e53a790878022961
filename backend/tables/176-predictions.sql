alter table race_rounds
  -- False from Friday, when the next week is created, until its Monday.
  add column has_begun boolean not null default true,
  -- Whether results for the race are still being computed.
  add column waits boolean not null default false;

-- The weeks for which players predict stocks.
create table prediction_rounds (
  round int primary key references race_rounds,
  -- The first opening bell and the last closing bell of the week in New York, and the end of the race.
  opens_at timestamptz not null,
  closes_at timestamptz not null,
  ends_at timestamptz not null,
  scored_at timestamptz
);

create table prediction_stocks (
  round int not null references prediction_rounds,
  symbol text not null references assets,
  name text not null,
  -- The symbol at TradingView.
  tv text not null,
  open_price double precision,
  close_price double precision,
  week_high double precision,
  week_low double precision,
  -- All players' predictions when they were last counted.
  longs int not null default 0,
  shorts int not null default 0,
  avg_target double precision,
  primary key (round, symbol)
);

create table predictions (
  player text not null references players,
  round int not null,
  symbol text not null,
  at timestamptz not null,
  direction text not null check (direction in ('long', 'short')),
  leverage int not null check (leverage between 1 and 3),
  target double precision not null,
  high_target double precision,
  low_target double precision,
  top_pick boolean not null,
  mult double precision not null,
  points int,
  primary key (player, round, symbol),
  foreign key (round, symbol) references prediction_stocks
);
create unique index on predictions (player, round) where top_pick;
create index on predictions (round, player) where points is null;
create index on predictions (at);

-- Players' results for a week's predictions.
create table prediction_results (
  player text not null references players,
  round int not null references prediction_rounds,
  picks int not null,
  correct int not null,
  points int not null,
  -- Whether a predicted price was within 0.5%, and whether the directions of all stocks were right.
  is_sniper boolean not null,
  is_perfect boolean not null,
  primary key (player, round)
);
create index on prediction_results (round);

-- The points from predictions that count for the race, and the number that counts for the clan.
alter table race add column predicted int;
alter table clan_fighters add column preds int not null default 0;

-- Updates the week's highest and lowest price at every change, as they may last only for seconds.
create function note_week_price() returns trigger language plpgsql as $$
begin
  update prediction_stocks
  set open_price = coalesce(open_price, new.price),
    week_high = greatest(week_high, new.price),
    week_low = least(week_low, new.price)
  from prediction_rounds
  where prediction_rounds.round = prediction_stocks.round and symbol = new.symbol
    and scored_at is null and new.at between opens_at and closes_at
    and (open_price is null or new.price > week_high or new.price < week_low);
  return null;
end $$;

create trigger note_week_price after insert or update of price on asset_prices
  for each row execute function note_week_price();
