-- When the owner last changed the house. A later payment for an older design doesn't bring that design back.
alter table lake_lots add column drawn_at timestamptz;

-- The last house for which each player requested a price in $KORL. `seen` is copied into the payment.
create table house_quotes (
  player text primary key references players,
  token text not null,
  lot int not null,
  korl int not null,
  seen text not null,
  made_at timestamptz not null
);
