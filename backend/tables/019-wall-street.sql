-- When each player last rang the opening bell, and on how many days in a row; the seventh is the last that counts.
create table bells (
  player text primary key references players,
  day date not null,
  streak int not null
);

-- What everybody has earned this week.
create index on ledger (at);
