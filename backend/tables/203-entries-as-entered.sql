-- What belongs to the picture that was entered, such as its frames. Where it is missing, the work still tells.
alter table contest_entries add column card jsonb;
