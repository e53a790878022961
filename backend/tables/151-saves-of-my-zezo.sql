-- The last saves by the names that pages gave them: who got no answer finds out there whether a save arrived.
alter table my_cities add column saves json not null default '[]';
