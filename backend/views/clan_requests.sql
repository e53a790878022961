select clan_requests.clan as clan_id, handle_key, handle, clan_requests.created_at from clan_requests join players on players.id = player
