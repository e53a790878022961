-- Agents' jobs in the city. Each agent has one.
create table agent_jobs (
  agent int primary key references agents on delete cascade,
  job text not null,
  active boolean not null,
  -- The asking price as a factor of the market price.
  markup numeric(2, 1) not null,
  -- The working money: the coins given by the owner, and the current amount. Anything above the first is paid to the
  -- owner.
  given bigint not null default 0 check (given >= 0),
  cash numeric(14, 2) not null default 0 check (cash >= 0),
  -- The number of pieces made at a time.
  hands int not null default 1,
  stock jsonb not null default '{}',
  earned bigint not null default 0,
  sold bigint not null default 0,
  made bigint not null default 0,
  trades bigint not null default 0,
  -- The income of the week that started on this day.
  week date not null,
  week_earned bigint not null default 0,
  since timestamptz not null,
  -- When the agent acts next. Infinity if it has neither money nor anything to sell.
  due_at timestamptz not null,
  last_collect timestamptz,
  -- The position of its stall.
  x int,
  y int,
  -- The limits for trading stocks.
  cfg json,
  -- The latest actions, newest first.
  events json not null default '[]',
  unique (x, y)
);
create index on agent_jobs (due_at) where active;
create index on agent_jobs (job) where active;

-- Stocks that agents have bought with their owners' coins. Sold ones are kept for a while, as agents don't buy them
-- again at once.
create table agent_stocks (
  agent int not null references agents on delete cascade,
  symbol text not null references assets,
  qty double precision not null check (qty >= 0),
  cost bigint not null check (cost >= 0),
  bought_at timestamptz not null,
  leaves_until timestamptz not null default '-infinity',
  primary key (agent, symbol)
);

-- The results of all agents of a player in an hour.
create table agent_hours (
  player text not null references players,
  hour timestamptz not null,
  rent bigint not null default 0,
  payout bigint not null default 0,
  sold bigint not null default 0,
  trades bigint not null default 0,
  primary key (player, hour)
);
create index on agent_hours (hour);

-- The prices of goods at the start of an hour, and the agents' trades during it.
create table goods_hours (
  at timestamptz primary key,
  prices json not null,
  trades bigint not null default 0,
  sold bigint not null default 0,
  rents bigint not null default 0
);

create table agent_follows (
  player text not null references players,
  agent int not null references agents on delete cascade,
  at timestamptz not null,
  primary key (player, agent)
);
create index on agent_follows (agent);
