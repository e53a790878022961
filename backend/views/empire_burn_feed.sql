select handle, at, korl, coins, burns.gems
from burns join burn_codes using (code) join players on players.id = player
order by at desc
limit 50
