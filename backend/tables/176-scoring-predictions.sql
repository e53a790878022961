-- Points are written to all of a week's predictions at once: with room beside each, and in no index, that takes no time.
drop index predictions_round_player_idx;
create index on predictions (round, player);
alter table predictions set (fillfactor = 70);
