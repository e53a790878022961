select x, y, works, works_from, ready_at from plots where ready_at > now()
