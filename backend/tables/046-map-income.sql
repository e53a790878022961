-- When players last collected coins from visitors, their streak, and the total.
create table map_income (
  player text primary key references players,
  day date not null,
  streak int not null,
  total bigint not null
);
