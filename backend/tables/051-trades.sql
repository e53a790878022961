-- What players have swapped on the exchange of AVAX and $KORL, on which of the game's days, and what it brought them.
create table trades (
  tx text not null,
  log int not null,
  player text not null references players,
  day date not null,
  dollars numeric not null,
  -- Bonuses included.
  coins int not null,
  primary key (tx, log)
);
create index on trades (player, day);
create index on trades (day);
