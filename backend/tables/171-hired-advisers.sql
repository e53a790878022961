-- Advisers that players can hire. Each start refills this table from the code's list.
create table advisers (
  slug text primary key,
  name text not null,
  tagline text not null,
  color text not null,
  -- Of one task, in dollars.
  price_usd numeric not null,
  fields json not null,
  template text,
  -- Whether the advice uses private data of the client, which requires paying from their linked wallet.
  looks_inside boolean not null,
  sort int not null
);

-- What advisers were asked for, by the reference that ties a payment to it.
create table adviser_tasks (
  ref text primary key,
  adviser text not null,
  -- Whom it is about.
  player text not null references players,
  input json not null,
  -- Only who knows this key reads the answer.
  key_hash text not null,
  -- What to pay: a coin by its contract, and how much of it in wei.
  token text not null,
  wei numeric not null,
  deliver_by timestamptz not null,
  made_at timestamptz not null,
  answer text,
  -- How much of the advice was followed.
  applied int not null default 0
);
create index on adviser_tasks (made_at);

-- What the escrow keeps, by its own numbers. It takes any amount for any reference, each of them once.
create table adviser_payments (
  task bigint primary key,
  ref text not null unique,
  client text not null,
  -- The player with this wallet. If it isn't linked, the player that the task is about.
  player text references players,
  -- "hired", or the reason why no adviser works for this payment.
  outcome text not null,
  at timestamptz not null,
  deliver_by timestamptz not null,
  delivered_at timestamptz,
  -- The adviser was paid, or the client has the money back.
  closed_at timestamptz,
  tries int not null default 0,
  try_at timestamptz not null
);
create index on adviser_payments (try_at) where closed_at is null;
create index on adviser_payments (player, at);
