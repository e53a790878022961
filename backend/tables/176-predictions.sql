alter table race_rounds
  -- False from the Friday before, when a round gets its number, until its Monday.
  add column has_begun boolean not null default true,
  -- What counts for its race is still being worked out.
  add column waits boolean not null default false;

-- The weeks in which stocks are predicted.
create table prediction_rounds (
  round int primary key references race_rounds,
  -- The first and the last bell of the week in New York, and the one that ends the race.
  opens_at timestamptz not null,
  closes_at timestamptz not null,
  ends_at timestamptz not null,
  scored_at timestamptz
);

create table prediction_stocks (
  round int not null references prediction_rounds,
  symbol text not null references assets,
  name text not null,
  -- Its name at TradingView.
  tv text not null,
  open_price double precision,
  close_price double precision,
  week_high double precision,
  week_low double precision,
  -- What all expect, as of when this was last counted.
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

-- What a week's predictions have come to.
create table prediction_results (
  player text not null references players,
  round int not null references prediction_rounds,
  picks int not null,
  correct int not null,
  points int not null,
  -- A price met within half a per cent, and every stock of the week on the right side.
  is_sniper boolean not null,
  is_perfect boolean not null,
  primary key (player, round)
);
create index on prediction_results (round);

-- What these add to the race, and how many of them to the score of a clan.
alter table race add column predicted int;
alter table clan_fighters add column preds int not null default 0;

-- The highest price of a week may last for seconds only, so each is looked at in the moment in which it comes.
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
