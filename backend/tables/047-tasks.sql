-- Jobs around town that players have begun.
create table task_runs (
  player text not null references players,
  -- Counts on from one round of jobs to the next.
  idx int not null,
  title text not null,
  started_at timestamptz not null,
  ends_at timestamptz not null,
  -- The day on which it was paid.
  done_on date,
  primary key (player, idx)
);
