-- What had grown in a shop's till when it was last counted. It says nothing any more once the till was emptied, as that
-- begins with another `rent_from`.
create table tills (
  building bigint primary key,
  rent_from timestamptz,
  counted_at timestamptz not null,
  coins float8 not null,
  -- Of these, what counts for the race of that week.
  played float8 not null
);
