-- Counts how often a draft was saved. Clients send the version that they have read, to detect conflicts.
alter table creations add column version int not null default 0;
