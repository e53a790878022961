-- What the market last said of the city's coins: a price counts only once it has stayed.
create table market_readings (
  symbol text not null,
  at timestamptz not null,
  dollars numeric not null,
  primary key (symbol, at)
);
insert into market_readings select symbol, at, dollars from coin_prices;
