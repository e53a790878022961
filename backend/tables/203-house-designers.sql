-- Who drew a house, also after it was sold. What has stood in its place since it was built was never sold.
alter table plots add column designer text references players;
update plots set designer = owner where item = 'custom' and stands_since = built_at;
