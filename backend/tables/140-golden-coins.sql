-- Golden coins on the main map, which players can collect.
create table golden_coins (
  x int not null,
  y int not null,
  primary key (x, y)
);
