-- The offer as the buyer saw it when they got the price. The seller is only paid for the same offer.
alter table payments add column seen text;

-- The whole $KORL in the wallet itself, when it was last checked. Bids can't exceed it.
alter table wallets add column korl bigint not null default 0;
update wallets set korl = hold;
