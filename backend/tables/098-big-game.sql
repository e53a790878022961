-- Bets of players and AI players on the Nasdaq. `week` is the Monday.
create table bets (
  week date not null,
  player text not null references players,
  side text not null check (side in ('bull', 'bear')),
  amount bigint not null check (amount > 0),
  -- When the player's result was settled.
  settled_at timestamptz,
  primary key (week, player)
);
create index on bets (week) where settled_at is null;
create index on bets (player);

-- The results of each week: the Nasdaq's change in per cent, the winning side, and the pot.
create table big_games (
  week date primary key,
  move double precision not null,
  winner text check (winner in ('bull', 'bear')),
  pool bigint not null
);
