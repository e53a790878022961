-- The number of working agents at the start of the hour.
alter table goods_hours add column working int not null default 0;
