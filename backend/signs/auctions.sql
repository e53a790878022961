select auctions.id, ends_at, count(price), max(price)
from auctions left join auction_bids on auction = auctions.id
where closed_at is null and ends_at > now() group by auctions.id
