-- What players can do only so often on a day, or after a rest: when they last did, and how often on that day.
create table pastimes (
  player text not null references players,
  what text not null,
  day date not null,
  times int not null,
  at timestamptz not null,
  primary key (player, what)
);
