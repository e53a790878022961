-- The maps on which players have been, by the numbers of their worlds.
create table maps_seen (
  player text not null references players,
  world int not null,
  primary key (player, world)
);
