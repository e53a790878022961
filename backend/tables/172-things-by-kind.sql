-- Speeds up the search for the cheapest item of a kind in thousands of shops.
alter table agent_listings add column code text;
update agent_listings set code = furniture.code from furniture where furniture.id = furniture;
alter table agent_listings alter column code set not null;
create index on agent_listings (code, price, id);
create index on agent_listings (priced_at desc, id);
create index on agent_trades (at) where outcome = 'paid' and buying_agent is not null and selling_agent is not null;
create index on agent_trades (buying_agent) where outcome is null;
