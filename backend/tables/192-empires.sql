-- Whoever owns anything, with the worth of it all: a plot counts with what the city was paid for it until a home, shop or
-- service stands there, vehicles count with half their price, what the bank still gets for homes is taken off, and lots
-- at the lakes and theme parks count with what was spent on them, and what was bought in the Village and on the far maps
-- with its price. All have columns of the same types here, so that the database still finds a single player's by their
-- index. Neighbours and AI traders compete with nobody: both are bots here. Of all players together the table `worths`
-- tells sooner what they had a moment ago.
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

-- Whom others may meet: whoever has land, and of all who were here or came within a week, the last ones.
create or replace view around_lately as
  select distinct owner as player from plots where owner is not null
  union (select player from online where until > now() - interval '7 days' order by until desc limit 500)
  union (select id from players where created_at > now() - interval '7 days' order by created_at desc limit 100);
create index on online (until);
