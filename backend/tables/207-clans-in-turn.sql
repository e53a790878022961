-- Clans have their place before anybody has counted their challenges.
alter table clan_weeks alter challenges drop not null, alter all_clear drop not null;
