-- Refunds of AVAX from other chains were logged as owed to the relay's account. Logs all unpaid ones again, with the
-- former recipient, in case the operator has already paid the player's own wallet.
update refunds set told_at = null, reason = reason || ', told before as owed to ' || payer
where coin = 'AVAX' and told_at is not null and paid_back_at is null and payer not in (select address from wallets);
