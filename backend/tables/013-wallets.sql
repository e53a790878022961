-- The wallet that each player has linked.
create table wallets (
  player text primary key references players,
  address text not null unique,
  -- Only a KORL Wallet has a streak and a discount.
  is_korl boolean not null,
  -- What it held when the city last looked.
  dollars numeric not null
);

-- The days on which players used their KORL Wallet. Once the coins for a day are claimed, it has its place in the streak.
create table wallet_days (
  player text not null references players,
  day date not null,
  streak int,
  primary key (player, day)
);
