-- AVAX from another chain was told as owed to the relay's own account. The operator hears again of what is still owed, and
-- to whom.
update refunds set told_at = null
where coin = 'AVAX' and paid_back_at is null and payer not in (select address from wallets);
