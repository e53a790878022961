select first_bps, second_bps, third_bps, clan_bps, min_age_days from prize_rules
