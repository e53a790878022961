-- Whether the subject of a delivered notice is over, such as a bid for something that has been sold.
alter table notices add column is_over boolean not null default false;
create index on notices (about) where told and not is_over;
create index on notices (player) where is_over;
-- The weekly race ends on Friday, so "last week's race" is wrong until Monday.
update notices set text = regexp_replace(
  text, '^🏁 You finished (\S+) of (\d+) in last week''s race\.', '🏁 The race is over: you finished \1 of \2.'
)
where about like 'race %';
