-- Shops from before their owner's empire became too large for the starter boost. They keep the boost. The table
-- `outgrown`, which removed it, remains for servers of the previous version.
create table early_shops (
  building bigint primary key
);
insert into early_shops
select building from plots
  join items on code = item
  join outgrown on player = owner
where kind = 'biz' and coalesce(stands_since, built_at, at) <= at;
