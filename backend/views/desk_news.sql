select desk_news.id, handle_key, at, kind, about, points from desk_news join players on players.id = player
