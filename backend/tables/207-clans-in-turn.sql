-- Clans are now ranked before their challenges are counted.
alter table clan_weeks alter challenges drop not null, alter all_clear drop not null;
