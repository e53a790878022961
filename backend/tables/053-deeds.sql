-- What the chain says about deeds and palaces, as the city read it last: who holds each that was sold, and what they ask
-- for it in the smallest unit of $KORL.
create table tokens (
  contract text not null,
  token int not null,
  holder text not null,
  price numeric,
  -- Older answers of the chain change nothing any more.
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

-- What the city asks for a palace; 0 closes that way of paying.
create table palace_prices (
  avax numeric not null,
  korl numeric not null
);
