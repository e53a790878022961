-- What players and neighbours have staked on the Nasdaq, by the Monday of the week.
create table bets (
  week date not null,
  player text not null references players,
  side text not null check (side in ('bull', 'bear')),
  amount bigint not null check (amount > 0),
  -- When the result was settled with this player.
  settled_at timestamptz,
  primary key (week, player)
);
create index on bets (week) where settled_at is null;
create index on bets (player);

-- How each week ended: the Nasdaq's move in per cent, who won, and what lay in the pot.
create table big_games (
  week date primary key,
  move double precision not null,
  winner text check (winner in ('bull', 'bear')),
  pool bigint not null
);
