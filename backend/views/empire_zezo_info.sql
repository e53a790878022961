-- This week's mayor, the current ordinance, and whether the mayor has yet to sign one.
select
  handle as mayor,
  (select code from ordinances order by id desc limit 1) as ordinance,
  mayor is not null and not exists (select from ordinances where at >= closed_at) as is_waiting
from (select 1) one
left join weeks on number = (select max(number) from weeks)
left join players on players.id = mayor
