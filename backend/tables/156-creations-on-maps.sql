-- The work's token on the chain. The player whose linked wallet holds it owns the work.
alter table creations add column if not exists token int unique;

-- Each work can only be placed once. In the city, the design of the plot refers to it.
create unique index on plots ((design ->> 'cr'));
alter table village_homes add column work bigint unique references creations;

-- `own_design` is the owner's previous house, which returns when the work is removed.
alter table lake_lots
  add column work bigint unique references creations,
  add column own_design json;
