select id as player, balance, earned, xp, gems, clan, clan_role, worn from players
