-- Help that players have given to players of their choice, in usual days of their own income. A loan counts from its
-- due date. The table `helped`, which also contains sales and loans, remains for servers of the previous version.
create table given (
  helper text not null references players,
  player text not null references players,
  at timestamptz not null,
  usual_days real not null,
  loan bigint
);
create index on given (player, helper);
create index on given (loan);
