-- The data of the picture when it was entered, such as its frames. If null, the data of the work is used.
alter table contest_entries add column card jsonb;
