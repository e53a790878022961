select handle_key, clans.id as clan_id, tag from players join clans on clans.id = clan
