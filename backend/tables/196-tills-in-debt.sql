-- Uncollected rent no longer grows in debt. Until now, servers moved `rent_from` along instead, which this reverts.
with balances as (
  select player, id, at, sum(delta) over (partition by player order by id) as balance
  from ledger where player in (select players.id from players where players.balance < 0)
), falls as (
  select player, id, at, max(id) filter (where balance >= 0) over (partition by player) as solvent from balances
), debts as (
  select player, min(at) as since from falls where id > coalesce(solvent, 0) group by player
)
update plots set rent_from = rent_from - (now() - since) from debts where owner = player;
