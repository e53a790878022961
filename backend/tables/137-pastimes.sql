-- Activities with a daily limit or a break in between: the time of the last one, and the number on that day.
create table pastimes (
  player text not null references players,
  what text not null,
  day date not null,
  times int not null,
  at timestamptz not null,
  primary key (player, what)
);
