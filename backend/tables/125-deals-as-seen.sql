-- What the buyer saw when the price was told: the seller is paid for that, and for nothing less.
alter table payments add column seen text;

-- Whole $KORL in the wallet itself, as far as the city knows: it covers what a player bids.
alter table wallets add column korl bigint not null default 0;
update wallets set korl = hold;
