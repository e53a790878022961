select handle, world, style, level from online join players on players.id = player where until > now()
