-- The new exchange contract knows the treasury, and settles several trades at once. The city's own chain deploys it at
-- the next start, with one for the wallets of agents.
delete from chain_contracts where role in ('agentExchange', 'agentWallets');

-- Shares that were bought with $KORL. They are kept apart from those for coins.
alter table company_shares
  add column traded int not null default 0 check (traded >= 0),
  -- The shares held since the last dividend.
  add column traded_counted int not null default 0;
-- The city's price for a new share from that day on. It depends on the company's business.
alter table company_days add column korl numeric(12, 2);

create table share_orders (
  id int generated always as identity primary key,
  player text not null references players,
  -- The wallet that pays or is paid.
  wallet text not null,
  company text not null,
  side text not null check (side in ('buy', 'sell')),
  -- In $KORL per share.
  price numeric(12, 2) not null check (price > 0),
  qty int not null,
  -- `remaining` shares are free for other orders, and `filled` ones are paid for. Payments for the rest are pending.
  remaining int not null check (remaining >= 0),
  filled int not null default 0,
  status text not null default 'open',
  note text,
  by_agent boolean not null default false,
  at timestamptz not null,
  -- Whether the wallet could pay for a share at the last check.
  can_pay boolean,
  looked_at timestamptz
);
create index on share_orders (company, price desc, id) where side = 'buy' and remaining > 0;
create index on share_orders (company, price, id) where side = 'sell' and remaining > 0;
create index on share_orders (looked_at nulls first) where side = 'buy' and remaining > 0;
create index on share_orders (wallet) where side = 'buy' and remaining > 0;
create index on share_orders (player, id);

-- Matches of two orders, or of an order and the city, which is null in these columns. The shares are locked until the
-- chain has an outcome.
create table share_trades (
  ref text primary key,
  company text not null,
  price numeric(12, 2) not null,
  qty int not null,
  buyer text references players,
  seller text references players,
  bid int references share_orders,
  ask int references share_orders,
  payer text not null,
  payee text not null,
  at timestamptz not null,
  outcome text check (outcome in ('paid', 'unpaid')),
  tx text,
  over_at timestamptz
);
create index on share_trades (at) where outcome is null;
create index on share_trades (company, over_at) where outcome = 'paid';
create index on share_trades (over_at);
create index on share_trades (buyer, at);
create index on share_trades (seller, at);

-- Agents that trade for players according to rules.
create table trading_agents (
  player text primary key references players,
  active boolean not null,
  rules json not null,
  -- The budget in $KORL, and the amount spent.
  budget numeric not null,
  spent numeric not null default 0,
  -- The latest actions, newest first.
  log json not null default '[]',
  looked_at timestamptz not null default '-infinity'
);
create index on trading_agents (looked_at) where active;
