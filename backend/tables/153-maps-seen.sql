-- The maps that players have visited.
create table maps_seen (
  player text not null references players,
  world int not null,
  primary key (player, world)
);
