-- Golden coins that lie on the main map. Players find and collect them.
create table golden_coins (
  x int not null,
  y int not null,
  primary key (x, y)
);
