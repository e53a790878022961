-- Players' actions that count for goals, by day.
create table doings (
  player text not null references players,
  event text not null,
  day date not null,
  amount bigint not null,
  primary key (player, event, day)
);
-- Adds the earlier actions that are in the ledger.
insert into doings
  select player, case kind when 'rent' then 'collectRent' else 'ringBell' end,
    (at at time zone 'Europe/Amsterdam')::date, count(*)
  from ledger where kind in ('rent', 'bell') group by 1, 2, 3;

-- The first steps for which players have been paid.
create table first_steps (
  player text not null references players,
  step text not null,
  at timestamptz not null,
  primary key (player, step)
);
