-- Leaves out players with the default look.
select handle, worn as avatar from players join around_lately on player = players.id where worn <> '{}'
