-- How many agents were at work when the hour began.
alter table goods_hours add column working int not null default 0;
