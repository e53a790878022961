-- The last day on which visitors have paid for the building of a deed.
alter table tokens add column visited_on date;
