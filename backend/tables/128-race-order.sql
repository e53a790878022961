-- When a player got to the week's points and growth: of equal ones, whoever was there first is ahead.
alter table race add column reached_at timestamptz;
update race set reached_at = seen_at;
