-- Weeks of AVAX prizes. Without money in the vault, they have no winners. Winners can claim once the week is settled.
select
  week as week_start,
  case when settled_at is not null then 'settled' when closed_at is not null then 'closed' else 'open' end as status,
  array(
    select json_build_object('handle', handle, 'role', role, 'amount_wei', wei::text)
    from prizes join players on players.id = player where round = race_rounds.id and wei > 0 order by place
  ) as winners,
  chain_week,
  chain,
  settle_tx
from race_rounds where has_begun
