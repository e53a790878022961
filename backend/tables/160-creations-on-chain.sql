-- The new contract stores the makers of works, and has its own market, which pays them.
delete from chain_contracts where role = 'creations';

-- Minted works. Anybody can mint any number, so only mints by the maker's wallet count.
create table creation_mints (
  token int primary key,
  creation numeric not null,
  maker text not null
);
create index on creation_mints (creation);

-- When the market started to show the work. Null if it exceeds its maker's weekly limit.
alter table creations
  add column shown_at timestamptz,
  -- How long the work is shown first.
  add column featured_until timestamptz;
update creations set shown_at = made_at where token is not null;

-- Bids for works use the same table as those for deeds.
alter table deed_offers rename to token_offers;
alter table token_offers
  drop constraint deed_offers_pkey,
  add column contract text not null default 'deeds';
alter table token_offers
  alter column contract drop default,
  add primary key (contract, token, bidder);
