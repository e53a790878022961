-- The missions that players were given on each day.
create table missions (
  player text not null references players,
  day date not null,
  codes text[] not null,
  primary key (player, day)
);
