-- Players who keep money in a KORL Wallet for a week, and when they were paid for it.
create table wallet_bonuses (
  player text primary key references players,
  address text not null,
  -- When the week started or restarted.
  since timestamptz not null,
  paid_at timestamptz
);
create unique index on wallet_bonuses (address) where paid_at is not null;
