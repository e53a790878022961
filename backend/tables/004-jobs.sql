-- When each background job last ran.
create table jobs (
  name text primary key,
  done_at timestamptz not null
);
