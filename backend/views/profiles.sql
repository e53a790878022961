select handle, handle_key, accounts.created_at, accounts.avatar as avatar_url, bio, kind = 'x' as on_x
from players join accounts on accounts.id = account left join profiles on player = players.id
