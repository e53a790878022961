-- When players last collected what visitors paid them, on how many days in a row, and how much in all.
create table map_income (
  player text primary key references players,
  day date not null,
  streak int not null,
  total bigint not null
);
