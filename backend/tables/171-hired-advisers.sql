-- Advisers that players can hire. Each start refills this table from the code's list.
create table advisers (
  slug text primary key,
  name text not null,
  tagline text not null,
  color text not null,
  -- In dollars per task.
  price_usd numeric not null,
  fields json not null,
  template text,
  -- Whether the advice uses private data of the client, which requires paying from their linked wallet.
  looks_inside boolean not null,
  sort int not null
);

-- Requests for advice. `ref` connects a payment with its request.
create table adviser_tasks (
  ref text primary key,
  adviser text not null,
  -- The player whom the advice is about.
  player text not null references players,
  input json not null,
  -- The hash of the key that is required to read the answer.
  key_hash text not null,
  -- The requested payment: the contract of the coin, and the amount in wei.
  token text not null,
  wei numeric not null,
  deliver_by timestamptz not null,
  made_at timestamptz not null,
  answer text,
  -- The number of suggestions that the player has followed.
  applied int not null default 0
);
create index on adviser_tasks (made_at);

-- Payments in the escrow, by its ids. It accepts any amount and reference, but each reference only once.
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
  -- When the adviser was paid or the client got a refund.
  closed_at timestamptz,
  tries int not null default 0,
  try_at timestamptz not null
);
create index on adviser_payments (try_at) where closed_at is null;
create index on adviser_payments (player, at);
