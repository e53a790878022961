-- From a person of their own, as only they decide the build contest.
alter table contest_votes add column counts boolean not null default true;
