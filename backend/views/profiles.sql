-- Since when players are here. Whoever has neither an account nor land isn't listed.
select handle_key, accounts.created_at from players join accounts on accounts.id = account
