-- The blocks of the city's own chain, with their changes. Empty if the city uses a public chain.
create table chain_blocks (
  number int primary key,
  block json not null
);

-- The addresses of the contracts, and the key of the account that deployed them and holds the first $KORL.
create table chain_contracts (
  role text primary key,
  address text not null
);
create table chain_operator (key text not null);

-- Players who have received play money on that chain.
create table purses (
  player text primary key references players,
  address text not null,
  given_at timestamptz not null
);

alter table wallets
  -- When the message that linked the wallet was signed. Older messages are refused.
  add column issued_at timestamptz not null default '-infinity',
  -- All $KORL in the wallet and its locks, the factor by which long locks multiply the rent, and when both were last
  -- checked.
  add column hold bigint not null default 0,
  add column lockmult numeric not null default 1,
  add column checked_at timestamptz;
