-- The missions of each player and day.
create table missions (
  player text not null references players,
  day date not null,
  codes text[] not null,
  primary key (player, day)
);
