-- What players were paid for goals.
create table paid_goals (
  player text not null references players,
  source text not null,
  -- The first day of the time for which a goal that comes back was paid; goals that are paid once have none.
  day date not null,
  code text not null,
  coins bigint not null,
  at timestamptz not null,
  primary key (player, source, day, code)
);

-- Who did something was there that day.
insert into doings select distinct player, 'playDay', day, 1 from doings on conflict do nothing;
