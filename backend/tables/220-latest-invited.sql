-- For finding a player's latest invited players, which happens at every look at the city.
create index on invited_players (inviter, at);
drop index invited_players_inviter_idx;
