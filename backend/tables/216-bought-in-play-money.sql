-- The share of purchases in $KORL that counts towards the owner's level. It is small if all players get $KORL for free.
-- The server sets it at the start.
create table korl_counts (share numeric not null);
insert into korl_counts values (1);

-- The part of a house or a theme park that was paid for in $KORL.
alter table lake_lots add column in_korl bigint not null default 0;
alter table parks add column in_korl bigint not null default 0;
update parks set in_korl = (select coalesce(sum(paid), 0) from park_items where park_items.owner = parks.owner and in_korl);

-- Like the previous view, with purchases in $KORL in a separate column.
create or replace view empires as
select
  handle,
  (select max(level) from levels where worth <= value) as level,
  value,
  tag as clan,
  balance < 0 as debt,
  empires.is_bot
from (
  select
    handle, players.clan, balance, is_bot or account is null as is_bot,
    (sum(
      case when item = 'big_part' or kind <> 'deco' or svc is not null then land else least(owned.paid, land) end
      + coalesce(custom_cost, worth[upg + 1], 0)
    ) + sum(driven) / 2 - sum(owed) + sum(bought) * (select share from korl_counts))::bigint as value
  from players
  join (
    select owner, item, upg, land, paid, custom_cost, 0::bigint as driven, 0::bigint as owed, 0::bigint as bought from plots
    union all
    select owner, null::text, 0, 0::bigint, 0::bigint, null::bigint, paid, 0::bigint, 0::bigint from vehicles
    union all
    select player, null::text, 0, 0::bigint, 0::bigint, null::bigint, 0::bigint, amount * weeks, 0::bigint from bank_loans
    where building is not null
    union all
    select owner, null::text, 0, 0::bigint, 0::bigint, spent - in_korl, 0::bigint, 0::bigint, land + in_korl from lake_lots
    union all
    select owner, null::text, 0, 0::bigint, 0::bigint, null::bigint, 0::bigint, 0::bigint, value from village_homes
    union all
    select owner, null::text, 0, 0::bigint, 0::bigint, null::bigint, 0::bigint, 0::bigint, worth from far_places
    union all
    select owner, null::text, 0, 0::bigint, 0::bigint, built - in_korl, 0::bigint, 0::bigint, in_korl from parks
  ) owned on owner = players.id
  left join items on code = item
  where handle <> 'deduvevu'
  group by players.id
) empires
left join clans on clans.id = empires.clan;

-- Also applies the share to this view.
create or replace view bought_worths as
select owner as player, (sum(worth) * (select share from korl_counts))::bigint as worth
from (
  select owner, worth from far_places
  union all
  select owner, value from village_homes
  union all
  select owner, land from lake_lots
) bought
group by owner;
