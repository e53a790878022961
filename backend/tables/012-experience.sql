-- Experience points, once for each occasion. Their sum is the player's `xp`.
create table experience (
  player text not null references players,
  source text not null,
  occasion text not null,
  xp int not null,
  primary key (player, source, occasion)
);

alter table players add column xp int not null default 0;
create index on players (xp) where xp > 0;
