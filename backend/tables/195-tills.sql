-- The rent in a shop's till when it was last counted. Only valid for the same `rent_from`, which changes when the till
-- is emptied.
create table tills (
  building bigint primary key,
  rent_from timestamptz,
  counted_at timestamptz not null,
  coins float8 not null,
  -- The part that counts for that week's race.
  played float8 not null
);
