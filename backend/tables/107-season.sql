-- Players' actions that count for seasons, each kind once a day. Days are in UTC.
create table season_days (
  player text not null references players,
  day date not null,
  kind text not null,
  primary key (player, day, kind)
);
