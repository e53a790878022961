-- The player who designed the house, even after a sale. Houses that were never sold were designed by their owners.
alter table plots add column designer text references players;
update plots set designer = owner where item = 'custom' and stands_since = built_at;
