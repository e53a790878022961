-- Players' shares in baskets and companies, valued at what selling all of them would bring.
with prices as materialized (
  select symbol, latest_price(symbol) as price from (select distinct symbol from etf_parts) used
), navs as materialized (
  select etf, sum(qty * price) as nav from etf_parts join prices using (symbol) group by etf
)
select handle_key, kind, ventures.id as ref_id, ticker, qty, worth as value, 100 * (worth / cost - 1) as pnl_pct
from venture_shares
join desk_accounts on desk_accounts.player = venture_shares.player
join players on players.id = venture_shares.player
join ventures on ventures.id = venture
left join navs on etf = venture,
lateral (
  select case kind
    when 'etf' then qty * nav
    else least(company_worth(sold, qty), most_back(desk_accounts, cost, (select max(week) from desk_weeks)))
  end as worth
) its
