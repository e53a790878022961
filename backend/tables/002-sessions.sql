-- One sign-in on one device. Signing out, or a new password, ends it at once.
create table sessions (
  id text primary key default gen_random_uuid()::text,
  account text not null references accounts on delete cascade,
  refresh_token text not null unique,
  used_at timestamptz not null default now()
);
create index on sessions (account);
