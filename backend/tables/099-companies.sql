-- Players' shares of the city's companies.
create table company_shares (
  player text not null references players,
  company text not null,
  count int not null check (count >= 0),
  -- The shares held since the last dividend. Only these get the next one.
  counted int not null default 0,
  -- Dividends that haven't been collected.
  dividends double precision not null default 0,
  primary key (player, company)
);
create index on company_shares (company);

-- The dividend per share and day.
create table company_days (
  day date not null,
  company text not null,
  per_share double precision not null,
  primary key (day, company)
);
