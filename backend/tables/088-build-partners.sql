-- Friends who may build on a player's empty plots.
create table build_partners (
  player text not null references players,
  partner text not null references players,
  since timestamptz not null,
  primary key (player, partner)
);
create index on build_partners (partner);
