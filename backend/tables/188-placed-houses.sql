-- The value of a placed work beyond the coins spent. The owner hasn't paid for that part.
alter table lake_lots add column given bigint not null default 0;
