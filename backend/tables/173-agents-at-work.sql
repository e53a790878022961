-- What agents do for their owners in the city: one job each.
create table agent_jobs (
  agent int primary key references agents on delete cascade,
  job text not null,
  active boolean not null,
  -- What it asks for its goods, as a part of the market's price.
  markup numeric(2, 1) not null,
  -- Its working money: what its owner gave, and what is there of it now. What is more goes to the owner.
  given bigint not null default 0 check (given >= 0),
  cash numeric(14, 2) not null default 0 check (cash >= 0),
  -- Pieces that it makes at a time.
  hands int not null default 1,
  stock jsonb not null default '{}',
  earned bigint not null default 0,
  sold bigint not null default 0,
  made bigint not null default 0,
  trades bigint not null default 0,
  -- What it has earned in the week that began on this day.
  week date not null,
  week_earned bigint not null default 0,
  since timestamptz not null,
  -- When its next turn comes; infinity while it has neither money nor anything to sell.
  due_at timestamptz not null,
  last_collect timestamptz,
  -- Where its stall stands.
  x int,
  y int,
  -- Within what limits it trades stocks.
  cfg json,
  -- What it did lately, the latest first.
  events json not null default '[]',
  unique (x, y)
);
create index on agent_jobs (due_at) where active;
create index on agent_jobs (job) where active;

-- Stocks that an agent has bought with its owner's coins. Those that are sold stay for a while, as it leaves them alone.
create table agent_stocks (
  agent int not null references agents on delete cascade,
  symbol text not null references assets,
  qty double precision not null check (qty >= 0),
  cost bigint not null check (cost >= 0),
  bought_at timestamptz not null,
  leaves_until timestamptz not null default '-infinity',
  primary key (agent, symbol)
);

-- What all agents of a player did in an hour.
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

-- What goods cost from an hour on, and what all agents did until the next one.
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
