-- When a player fights for a small clan, the city searches all players for AI players who can join.
create index on players (id) where is_neighbour;
