-- The advantage that players will get from unpaid sales. It counts until the payment or until `until`.
create table promised_favours (
  thing text not null,
  buyer text not null references players,
  player text not null references players,
  gain bigint not null,
  until timestamptz not null
);
create index on promised_favours (player);
create index on promised_favours (thing);
