-- For the streak, a wallet is also used by whoever buys $KORL with it. Until now, only what had left one counted.
alter table wallet_days add has_sent boolean not null default true;
