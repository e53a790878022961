select handle_key, tag from players join clans on clans.id = clan
