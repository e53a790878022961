-- Works know their maker on chain now, and are traded at a market of their own that pays them.
delete from chain_contracts where role = 'creations';

-- Who has put which work on chain. Anybody can name any number, so it counts from the wallet of its maker only.
create table creation_mints (
  token int primary key,
  creation numeric not null,
  maker text not null
);
create index on creation_mints (creation);

-- Since when the market shows a work; none for one beyond what its maker may put on chain in a week.
alter table creations
  add column shown_at timestamptz,
  -- Until when it stands first there.
  add column featured_until timestamptz;
update creations set shown_at = made_at where token is not null;

-- Works are bid for as deeds are.
alter table deed_offers rename to token_offers;
alter table token_offers
  drop constraint deed_offers_pkey,
  add column contract text not null default 'deeds';
alter table token_offers
  alter column contract drop default,
  add primary key (contract, token, bidder);
