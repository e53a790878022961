-- What players have given somebody whom they chose, in usual days of their own. A loan counts from the day on which it is
-- due. The table `helped`, which knows sales and loans as well, stays for servers of the version before.
create table given (
  helper text not null references players,
  player text not null references players,
  at timestamptz not null,
  usual_days real not null,
  loan bigint
);
create index on given (player, helper);
create index on given (loan);
