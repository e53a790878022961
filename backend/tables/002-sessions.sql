-- One sign-in on one device. Signing out, or a new password, ends it at once.
create table sessions (
  id text primary key default gen_random_uuid()::text,
  account text not null references accounts on delete cascade,
  refresh_token text not null unique,
  used_at timestamptz not null default now()
);
create index on sessions (account);

-- Signs the access tokens, unless the settings name a key.
create table signing_key (
  id int primary key default 1 check (id = 1),
  key text not null
);

-- The links in our mails, each good for one use.
create table mail_links (
  code text primary key,
  account text not null references accounts on delete cascade,
  kind text not null,
  expires_at timestamptz not null
);
