select handle_key from players where is_bot
