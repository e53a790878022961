-- The part of a first shop's price that its owner couldn't pay. It isn't refunded.
create table spared_coins (
  building bigint primary key,
  coins bigint not null
);
-- Players with some coins paid a part of the price.
insert into spared_coins
select building, cost + delta from plots
  join items on code = item
  join ledger on ledger.at = built_at and ledger.kind = 'building' and cost + delta between 1 and cost
where items.kind = 'biz' and cost = (select min(cost) from items where kind = 'biz' and cost > 0)
on conflict do nothing;
-- Players who had none paid nothing, so the ledger has no entry.
insert into spared_coins
select building, cost from plots
  join items on code = item
  join players on id = owner
where items.kind = 'biz' and cost = (select min(cost) from items where kind = 'biz' and cost > 0)
  and account is not null and built_at > created_at
  and not exists (select from ledger where at = built_at and kind in ('building', 'built for a friend'))
  and (select coalesce(sum(delta), 0) from ledger where player = owner and at <= built_at) = 0
on conflict do nothing;
