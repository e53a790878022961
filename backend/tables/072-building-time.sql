-- Construction work. The building is closed until `ready_at`.
alter table plots
  add column works text check (works in ('build', 'upgrade')),
  add column works_from timestamptz,
  add column ready_at timestamptz;
