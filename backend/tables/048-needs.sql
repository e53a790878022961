-- When players last satisfied each need, and its level then.
create table needs (
  player text not null references players on delete cascade,
  act text not null,
  level int not null,
  at timestamptz not null,
  primary key (player, act)
);
