-- Shops that stood while their owner's empire was small: they keep the boost of small empires. The table `outgrown`, which
-- took it away from them, stays for servers of the version before.
create table early_shops (
  building bigint primary key
);
insert into early_shops
select building from plots
  join items on code = item
  join outgrown on player = owner
where kind = 'biz' and coalesce(stands_since, built_at, at) <= at;
