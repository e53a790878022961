-- Who is on their way back from the page that stands in for X, for each of the city's servers.
create unlogged table x_codes (
  code text primary key,
  name text not null,
  challenge text not null,
  at timestamptz not null
);
