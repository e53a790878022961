-- How the Agent Network goes on: its agents and their wallets, what lies in their shops, and what they trade.
select
  (select row(count(*), count(*) filter (where status = 'live')) from agents)::text as agents,
  (select row(count(*), max(until)) from agent_wallets)::text as wallets,
  (select row(count(*), max(id), max(priced_at)) from agent_listings)::text as things,
  (select row(max(at), count(*) filter (where outcome is null)) from agent_trades)::text as trades,
  (select max(id) from agent_decisions) as decisions
