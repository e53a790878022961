-- Sold deeds and palaces on the chain: their holders, and the asking prices in the smallest unit of $KORL.
create table tokens (
  contract text not null,
  token int not null,
  holder text not null,
  price numeric,
  -- The block of this data. Answers from older blocks are ignored.
  block bigint not null,
  primary key (contract, token)
);

create table deed_offers (
  token int not null,
  bidder text not null,
  amount numeric not null,
  primary key (token, bidder)
);

-- The deed of the building. Its holder owns the plot.
alter table plots add column deed int unique;

-- The city's prices for a palace. 0 disables a coin.
create table palace_prices (
  avax numeric not null,
  korl numeric not null
);
