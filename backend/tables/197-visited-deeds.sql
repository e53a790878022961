-- The last day on which the building of the deed earned coins from visitors.
alter table tokens add column visited_on date;
