-- Sold deeds, palaces and works: their holders, asking prices and bids.
select contract, token, holder as who, price from tokens
union all
select contract, token, bidder, amount from token_offers
