-- What players watch at the markets, by the names that the Marketplace gives to offers.
create table watches (
  player text not null references players,
  offer text not null,
  primary key (player, offer)
);
create index on watches (offer);
