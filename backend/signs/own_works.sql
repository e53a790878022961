-- Versions of a player's saved works and their likes, to keep their devices in sync.
select owner as player, 'small city' as kind, null::bigint as id, version::text as state from my_cities
union all
select thing, 'likes', null, count::text from tallies where rows_of = 'my_city_likes'
union all
select owner, 'room', home_rooms.building, saved::text from home_rooms join plots on plots.building = home_rooms.building
union all
select owner, 'house', building, design::text from plots where design is not null
union all
select owner, 'lake house', id, changed_at::text from lake_lots
union all
select creator, 'creation', id, version::text from creations where token is null and deleted_at is null
union all
select creator, 'nft', id, null from nft_works where minted_at is null and dropped_at is null
