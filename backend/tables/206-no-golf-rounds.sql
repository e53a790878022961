-- A round begins anew on every visit. Cities that have taken the table before need its file, too, to move to a server.
drop table golf_rounds;
