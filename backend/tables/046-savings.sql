-- Players' savings at the bank.
create table savings (
  player text primary key references players,
  amount bigint not null check (amount >= 0),
  -- The amount that has been saved since the start of the current day, and when that day started.
  counted bigint not null,
  since timestamptz not null,
  -- The interest of all full days that is still to be collected, and the total collected so far.
  interest bigint not null,
  earned bigint not null
);
