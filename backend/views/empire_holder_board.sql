select handle, max(tier) as tier
from wallets
join players on id = player
join holder_tiers on holder_tiers.hold <= wallets.hold
group by handle
order by tier desc, handle
