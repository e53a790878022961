-- A challenge is news as long as it can be taken up.
select desk_news.id, handle_key, at, kind, about, points from desk_news join players on players.id = player
where kind <> 'challenge' or exists (
  select from duels
  where challenged = player and status = 'pending' and week = (select max(week) from desk_weeks)
)
