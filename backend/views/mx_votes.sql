select handle_key, meme as meme_id from meme_votes join players on players.id = player
