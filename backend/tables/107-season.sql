-- What players did in the seasons: each kind of thing once a day, by days in UTC.
create table season_days (
  player text not null references players,
  day date not null,
  kind text not null,
  primary key (player, day, kind)
);
