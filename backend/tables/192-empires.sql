-- The net worth of all owners:
-- - plots count with the price paid to the city until a home, shop or service stands there
-- - vehicles count with half their price
-- - the bank's remaining claims on homes are subtracted
-- - lots at the lakes and theme parks count with the coins spent on them
-- - purchases in the Village and on the far maps count with their price
-- All parts have columns of the same types, so that the database can use its indexes for a single player. `is_bot`
-- includes AI players, as they don't compete. The table `worths` is faster for all players together, but slightly
-- outdated.
create view empires as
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

-- Players whom others may meet: all who own land, and the latest of those who were online or joined within a week.
create or replace view around_lately as
  select distinct owner as player from plots where owner is not null
  union (select player from online where until > now() - interval '7 days' order by until desc limit 500)
  union (select id from players where created_at > now() - interval '7 days' order by created_at desc limit 100);
create index on online (until);
