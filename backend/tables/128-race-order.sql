-- When a player reached their points and growth of the week. Among equal players, the earliest is ahead.
alter table race add column reached_at timestamptz;
update race set reached_at = seen_at;
