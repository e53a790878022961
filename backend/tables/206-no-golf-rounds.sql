-- Rounds now restart on every visit. The file that creates this table remains, as cities that have run it need it to
-- move to a server.
drop table golf_rounds;
