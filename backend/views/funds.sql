select handle_key, name, is_open as open from funds join players on players.id = manager
