-- How long a player keeps a thing from the others, with the turns right before this one.
alter table payment_holds add column minutes float8 not null default 10;
