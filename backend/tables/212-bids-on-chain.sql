-- For finding a player's own bids.
create index on token_offers (bidder);
