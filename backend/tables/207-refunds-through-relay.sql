-- AVAX from another chain was told as owed to the relay's own account. The operator hears again of what isn't noted as paid
-- back, and to whom it was owed before: whoever has sent it to the player's own wallet needn't send it twice.
update refunds set told_at = null, reason = reason || ', told before as owed to ' || payer
where coin = 'AVAX' and told_at is not null and paid_back_at is null and payer not in (select address from wallets);
