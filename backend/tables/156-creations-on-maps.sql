-- The number of a work on chain. The player with the linked wallet that holds it owns the work.
alter table creations add column if not exists token int unique;

-- A work stands in one place only. In the city, the design of its plot names it.
create unique index on plots ((design ->> 'cr'));
alter table village_homes add column work bigint unique references creations;

-- At Korl Lakes, what its owner has built there comes back when the work goes.
alter table lake_lots
  add column work bigint unique references creations,
  add column own_design json;
