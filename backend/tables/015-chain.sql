-- The blocks of the city's own chain, with what each changed; a city on a public chain has none.
create table chain_blocks (
  number int primary key,
  block json not null
);

-- Where its contracts are, and the key of the account that put them there and holds the first $KORL.
create table chain_contracts (
  role text primary key,
  address text not null
);
create table chain_operator (key text not null);

-- Who has had play money for that chain.
create table purses (
  player text primary key references players,
  address text not null,
  given_at timestamptz not null
);

alter table wallets
  -- When the message was signed that linked it: an older one counts no more.
  add column issued_at timestamptz not null default '-infinity',
  -- The whole $KORL in it and in its locks, what long locks multiply the rent by, and when the city counted.
  add column hold bigint not null default 0,
  add column lockmult numeric not null default 1,
  add column checked_at timestamptz;
