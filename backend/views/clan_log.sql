select id, clan as clan_id, at as created_at, text from clan_log
