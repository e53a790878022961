-- Offers that players watch, by the ids of the Marketplace.
create table watches (
  player text not null references players,
  offer text not null,
  primary key (player, offer)
);
create index on watches (offer);
