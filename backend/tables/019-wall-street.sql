-- When each player last rang the opening bell, and the streak, which counts up to seven days.
create table bells (
  player text primary key references players,
  day date not null,
  streak int not null
);

-- For summing up the incomes of the current week.
create index on ledger (at);
