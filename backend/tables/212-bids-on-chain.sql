-- Players look up what they have offered.
create index on token_offers (bidder);
