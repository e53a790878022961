-- For the streak, buying $KORL with a wallet now also counts as using it. Until now, only outgoing transfers counted.
alter table wallet_days add has_sent boolean not null default true;
