-- Who holds the deeds, palaces and works that were sold, what they ask for them, and what others bid.
select contract, token, holder as who, price from tokens
union all
select contract, token, bidder, amount from token_offers
