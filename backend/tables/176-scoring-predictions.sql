-- Speeds up writing points to all predictions of a week, by leaving room in each page and not indexing the points.
drop index predictions_round_player_idx;
create index on predictions (round, player);
alter table predictions set (fillfactor = 70);
