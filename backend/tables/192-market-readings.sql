-- Recent market prices of the city's coins. A price only counts once it has lasted for some minutes.
create table market_readings (
  symbol text not null,
  at timestamptz not null,
  dollars numeric not null,
  primary key (symbol, at)
);
insert into market_readings select symbol, at, dollars from coin_prices;
