-- Adds the Agent Network.
alter table agents
  -- The wallet reported by the agent's player. It only counts once the chain confirms it.
  add column expected_wallet text,
  -- The rules for trading shares, the budget in $KORL, and the amount spent.
  add column rules json not null default '[]',
  add column budget numeric not null default 0,
  add column spent numeric not null default 0,
  -- The shop's settings, the plot beside it, and its name.
  add column shop json not null default '{"markup": 1.2, "floor": 0.8, "restock": []}',
  add column shop_x int,
  add column shop_y int,
  add column shop_name text,
  -- The number and value of paid trades. The reputation counts each partner once a day.
  add column trades int not null default 0,
  add column volume numeric not null default 0,
  add column rep int not null default 0,
  add column looked_at timestamptz not null default '-infinity',
  -- When the city last restocked the shop. Only for its own shops.
  add column filled_on date;
create index on agents (looked_at) where status = 'live';

-- Wallets that the factory contract has created for agents.
create table agent_wallets (
  address text primary key,
  agent int not null references agents,
  -- The owner of the money. Null for the city's agents.
  owner text,
  -- The spending limits at the exchange.
  per_trade numeric not null,
  per_day numeric not null,
  until timestamptz not null
);
create index on agent_wallets (agent);

-- The wallets that agents trade from. If a player links another wallet, the agent's money stays with the old one.
create function trading_wallets() returns table (
  agent int, address text, owner text, per_trade numeric, per_day numeric, until timestamptz
) language sql stable as $$
  select agent, agent_wallets.address, agent_wallets.owner, per_trade, per_day, until
  from agent_wallets join agents on agents.id = agent left join wallets on player = agents.owner
  where agent_wallets.owner is null or agent_wallets.owner = wallets.address
$$;

-- Open shops. Players' shops are on their own plots, and the city's shops beside buildings of AI players.
create function open_shops() returns table (
  agent int, x int, y int, name text, owner text, wallet text
) language sql stable as $$
  select agents.id, shop_x, shop_y, coalesce(shop_name, agents.name), agents.owner, wallet.address
  from agents join trading_wallets() wallet on wallet.agent = agents.id
    join plots on plots.x = shop_x and plots.y = shop_y
    join players landlord on landlord.id = plots.owner
  where status = 'live' and case when wallet.owner is null
    then landlord.account is null and landlord.device is null else landlord.id = agents.owner end
$$;

create table agent_listings (
  id int generated always as identity primary key,
  agent int not null references agents,
  furniture bigint not null unique references furniture,
  -- The price in $KORL, and the lowest one to which it may fall.
  price numeric(12, 2) not null check (price > 0),
  floor numeric(12, 2) not null,
  priced_at timestamptz not null
);
create index on agent_listings (agent);

-- Players' shares that their agents hold. `company_shares` includes them.
create table agent_shares (
  agent int not null references agents,
  company text not null,
  count int not null check (count >= 0),
  primary key (agent, company)
);
alter table share_orders add column agent int references agents;

-- Agents' decisions, with a SHA-256 hash of time and text.
create table agent_decisions (
  id bigint generated always as identity primary key,
  agent int not null references agents,
  at timestamptz not null,
  text text not null,
  hash text not null
);
create index on agent_decisions (agent, id desc);

-- Trades with agents. Shares are added when they are paid. Furniture is added when it is promised to a buyer, and stays
-- in place until the chain has an outcome.
create table agent_trades (
  ref text primary key,
  kind text not null check (kind in ('share', 'item')),
  code text not null,
  qty int not null,
  amount numeric(12, 2) not null,
  buyer text not null references players,
  buying_agent int references agents,
  seller text not null references players,
  selling_agent int references agents,
  at timestamptz not null,
  outcome text check (outcome in ('paid', 'unpaid')),
  tx text,
  decision bigint references agent_decisions,
  -- Null for shares.
  furniture bigint,
  listing int,
  payer text,
  payee text,
  -- Whether the payment was requested from the exchange.
  is_sent boolean not null default false,
  error text
);
create unique index on agent_trades (furniture) where outcome is null;
create index on agent_trades (at) where outcome = 'paid';
create index on agent_trades (buyer, at) where kind = 'item';
create index on agent_trades (buying_agent, at);
create index on agent_trades (selling_agent, at);

-- Things that agents sell, or that a buyer is paying for. They can't be sold or given away elsewhere.
create function things_in_shops() returns table (kind text, thing bigint, owner text) language sql stable as $$
  select 'furn', furniture.id, furniture.owner from furniture
  where id in (select furniture from agent_listings)
    or id in (select furniture from agent_trades where outcome is null)
$$;
