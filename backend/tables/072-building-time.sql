-- What is being done to a building, which is closed until it is ready.
alter table plots
  add column works text check (works in ('build', 'upgrade')),
  add column works_from timestamptz,
  add column ready_at timestamptz;
