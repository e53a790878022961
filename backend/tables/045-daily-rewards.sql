-- When each player last took the daily reward, and on how many days in a row.
create table daily_rewards (
  player text primary key references players,
  day date not null,
  streak int not null
);
