select 'sales' as kind, count(*) as amount, max(id) as last from nft_sales
union all
select 'listings', count(*), max(id) from nft_listings where closed_at is null
union all
select 'auctions', count(*), max(id) from auctions where kind = 'nft' and closed_at is null
union all
select 'bids', count(*), max(id) from offers where kind = 'nft' and status in ('open', 'accepted')
