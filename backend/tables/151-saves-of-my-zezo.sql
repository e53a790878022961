-- The ids of the latest saves, so that clients can find out whether a save without a response has arrived.
alter table my_cities add column saves json not null default '[]';
