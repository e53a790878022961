-- For finding a player's latest follower, which happens at every look at the city.
create index on follows (followed, accepted_at);
drop index follows_followed_idx;
