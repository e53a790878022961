-- Periods in which no server was running.
create table standstills (
  began_at timestamptz primary key,
  ended_at timestamptz not null
);
