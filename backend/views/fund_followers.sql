select follower.handle_key as follower_key, manager.handle_key as manager_key, scale
from fund_followers
join players follower on follower.id = follower
join players manager on manager.id = manager
