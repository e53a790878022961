select id, owner, changed_at from lake_lots
