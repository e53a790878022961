-- What the city knows of a player in one place: coins, experience, clan and clothes.
select id as player, balance, earned, xp, gems, clan, clan_role, worn from players
