-- A sign-in on a device. Ends when the player signs out or sets a new password.
create table sessions (
  id text primary key default gen_random_uuid()::text,
  account text not null references accounts on delete cascade,
  refresh_token text not null unique,
  used_at timestamptz not null default now()
);
create index on sessions (account);

-- Signs the access tokens, unless the settings contain a key.
create table signing_key (
  id int primary key default 1 check (id = 1),
  key text not null
);

-- Links in our mails. Each works once.
create table mail_links (
  code text primary key,
  account text not null references accounts on delete cascade,
  kind text not null,
  expires_at timestamptz not null
);
