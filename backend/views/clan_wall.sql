-- Newest first, as the page only shows some.
select clan_wall.id, clan_wall.clan as clan_id, handle, body, at as created_at
from clan_wall join players on players.id = player order by clan_wall.id desc
