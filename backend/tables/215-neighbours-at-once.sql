-- Whoever fights for a small clan has the city look for neighbours who come along, among all its players.
create index on players (id) where is_neighbour;
