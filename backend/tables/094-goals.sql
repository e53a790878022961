-- Paid goals.
create table paid_goals (
  player text not null references players,
  source text not null,
  -- The first day of the period for which a recurring goal was paid. One-time goals use '-infinity'.
  day date not null,
  code text not null,
  coins bigint not null,
  at timestamptz not null,
  primary key (player, source, day, code)
);

-- Players with any recorded action were active on that day.
insert into doings select distinct player, 'playDay', day, 1 from doings on conflict do nothing;
