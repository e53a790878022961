-- When the bailiff cancelled a player's debt, the bank lost their whole loan, but recorded only that day's debt. This
-- records the rest.
with lost as (
  select player, sum(delta) as coins from ledger
  where kind = 'bank loan'
    and player in (select player from ledger where kind = 'debt let off')
    and player not in (select player from bank_loans where building is null)
  group by player having sum(delta) > 0
), let_off as (
  insert into ledger (player, at, kind, delta) select player, now(), 'debt let off', coins from lost returning id
)
insert into ledger (player, at, kind, delta)
select player, now(), 'bank loan', -coins from lost, (select count(*) from let_off) as first;
