-- What sales that aren't paid yet will bring players, by what is sold to whom. It counts until it is paid, or until then.
create table promised_favours (
  thing text not null,
  buyer text not null references players,
  player text not null references players,
  gain bigint not null,
  until timestamptz not null
);
create index on promised_favours (player);
create index on promised_favours (thing);
