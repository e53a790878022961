-- They lie on the main map until somebody finds them.
create table golden_coins (
  x int not null,
  y int not null,
  primary key (x, y)
);
