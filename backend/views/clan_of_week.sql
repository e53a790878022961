select clans.id, name, tag, logo, level, score, is_bot from clan_weeks join clans on clans.id = clan
where rank = 1 and score > 0 and week = (select max(week) from clan_weeks)
