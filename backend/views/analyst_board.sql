select
  handle, coalesce(sum(case result when 'target' then 200 when 'hit' then 100 else 0 end), 0) as points,
  round(100.0 * count(*) filter (where result <> 'miss') / nullif(count(result), 0)) as accuracy,
  count(result) as settled
from analyst_notes join players on players.id = player
group by players.id
