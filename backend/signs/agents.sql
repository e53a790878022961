select
  (select row(count(*), count(*) filter (where status = 'live')) from agents)::text as agents,
  (select row(count(*), max(until)) from agent_wallets)::text as wallets,
  (select row(count(*), max(id), max(priced_at)) from agent_listings)::text as things,
  (select row(count(*), max(at)) from agent_trades where outcome is null)::text as open_trades,
  (select max(at) from agent_trades where outcome = 'paid') as traded,
  (select max(id) from agent_decisions) as decisions
