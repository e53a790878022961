-- Players' swaps between AVAX and $KORL, and the coins that these earned. `day` is a day of the game.
create table trades (
  tx text not null,
  log int not null,
  player text not null references players,
  day date not null,
  dollars numeric not null,
  -- Includes bonuses.
  coins int not null,
  primary key (tx, log)
);
create index on trades (player, day);
create index on trades (day);
