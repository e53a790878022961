select handle_key, question as question_id, side, stake, payout from question_votes join players on players.id = player
