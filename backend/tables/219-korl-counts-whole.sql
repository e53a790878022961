-- All purchases in $KORL count fully towards the owner's level again. Restores the views of 192 and 200.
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
    ) + sum(driven) / 2 - sum(owed))::bigint as value
  from players
  join (
    select owner, item, upg, land, paid, custom_cost, 0::bigint as driven, 0::bigint as owed from plots
    union all
    select owner, null::text, 0, 0::bigint, 0::bigint, null::bigint, paid, 0::bigint from vehicles
    union all
    select player, null::text, 0, 0::bigint, 0::bigint, null::bigint, 0::bigint, amount * weeks from bank_loans
    where building is not null
    union all
    select owner, null::text, 0, land, land, spent, 0::bigint, 0::bigint from lake_lots
    union all
    select owner, null::text, 0, value, value, null::bigint, 0::bigint, 0::bigint from village_homes
    union all
    select owner, null::text, 0, worth, worth, null::bigint, 0::bigint, 0::bigint from far_places
    union all
    select owner, null::text, 0, 0::bigint, 0::bigint, built, 0::bigint, 0::bigint from parks
  ) owned on owner = players.id
  left join items on code = item
  where handle <> 'deduvevu'
  group by players.id
) empires
left join clans on clans.id = empires.clan;

create or replace view bought_worths as
select owner as player, sum(worth)::bigint as worth
from (
  select owner, worth from far_places
  union all
  select owner, value from village_homes
  union all
  select owner, land from lake_lots
) bought
group by owner;

alter table lake_lots drop column in_korl;
alter table parks drop column in_korl;
drop table korl_counts;

insert into worths select id, value from empires join players using (handle)
on conflict (player) do update set value = excluded.value where worths.value <> excluded.value;
