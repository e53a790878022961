-- Shows challenges only while they can be accepted.
select desk_news.id, handle_key, at, kind, about, points from desk_news join players on players.id = player
where kind <> 'challenge' or exists (
  select from duels join players challengers on challengers.id = challenger
  where challenged = player and challengers.handle = about and status = 'pending'
    and week = (select max(week) from desk_weeks)
)
