select handle_key, at, value from desk_history join players on players.id = player
union all
select '$spy', at, value from desk_history where player is null
