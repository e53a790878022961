select clan as clan_id, week as week_start, score, rank, members from clan_weeks
