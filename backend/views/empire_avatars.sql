-- Whoever wears nothing special looks as ever.
select handle, worn as avatar from players join around_lately on player = players.id where worn <> '{}'
