-- Who has followed a player last is read each time they look at the city.
create index on follows (followed, accepted_at);
drop index follows_followed_idx;
