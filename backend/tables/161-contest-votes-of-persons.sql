-- Whether the vote came from a real person. Only these count in the contest.
alter table contest_votes add column counts boolean not null default true;
