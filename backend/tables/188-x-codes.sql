-- Sign-ins at the test page that replaces X. Stored here, as another server may process the redirect.
create unlogged table x_codes (
  code text primary key,
  name text not null,
  challenge text not null,
  at timestamptz not null
);
