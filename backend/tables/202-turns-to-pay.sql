-- How long the thing is reserved for the player, including the reservations right before this one.
alter table payment_holds add column minutes float8 not null default 10;
