select handle_key, occasion as day
from experience join players on players.id = player
where source = 'check-in'
