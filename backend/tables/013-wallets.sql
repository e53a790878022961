-- The wallet that each player has linked.
create table wallets (
  player text primary key references players,
  address text not null unique,
  -- Only a KORL Wallet has a streak and a discount.
  is_korl boolean not null,
  -- The balance in dollars when it was last checked.
  dollars numeric not null
);

-- The days on which players used their KORL Wallet. `streak` is set when the coins for the day are claimed.
create table wallet_days (
  player text not null references players,
  day date not null,
  streak int,
  primary key (player, day)
);
