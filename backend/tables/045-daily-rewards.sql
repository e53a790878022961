-- When players last took the daily reward, and their streak.
create table daily_rewards (
  player text primary key references players,
  day date not null,
  streak int not null
);
