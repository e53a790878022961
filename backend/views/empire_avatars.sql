-- Whoever wears nothing special looks as ever.
select handle, worn as avatar from players where worn <> '{}'
