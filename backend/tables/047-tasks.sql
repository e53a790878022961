-- Jobs around town that players have started.
create table task_runs (
  player text not null references players,
  -- Continues across rounds of jobs.
  idx int not null,
  title text not null,
  started_at timestamptz not null,
  ends_at timestamptz not null,
  -- The day on which the job was paid.
  done_on date,
  primary key (player, idx)
);
