-- Events on the chain that concern the city, and their outcome. Those without one are retried.
create table chain_events (
  tx text not null,
  log int not null,
  seen_at timestamptz not null,
  outcome text,
  primary key (tx, log)
);

-- The last block that was read for each kind of event.
create table chain_followed (
  name text primary key,
  up_to bigint not null
);

-- Requested payments. `ref` connects a payment with its purchase.
create table payments (
  ref text primary key,
  player text not null references players,
  kind text not null,
  code text,
  listing bigint,
  x int,
  y int,
  -- The wallet that is paid, or the burn address if the city sells.
  payee text not null,
  -- The lowest accepted amounts, in the smallest unit of each coin. Sales by players accept only $KORL.
  korl numeric not null,
  avax numeric,
  dollars numeric,
  made_at timestamptz not null,
  paid_at timestamptz,
  -- The $KORL that the payment has burned.
  burned numeric not null default 0,
  outcome text
);
create index on payments (player, made_at);

-- Reserves things with a limited supply for players who are paying for them.
create table payment_holds (
  thing text not null,
  player text not null references players,
  until timestamptz not null,
  primary key (thing, player)
);

-- Payments that bought nothing. The operator refunds them by hand, and records when.
create table refunds (
  tx text not null,
  log int not null,
  at timestamptz not null,
  payer text not null,
  -- The wallet that has received the money. The burn address stands for the city.
  payee text not null,
  coin text not null,
  amount numeric not null,
  ref text not null,
  reason text not null,
  paid_back_at timestamptz,
  primary key (tx, log)
);

-- The last market prices of a public chain's coins. The city's own chain uses invented prices.
create table coin_prices (
  symbol text primary key,
  dollars numeric not null,
  at timestamptz not null
);

-- The last known price of a coin in dollars.
create function coin_price(coin text, at timestamptz) returns numeric
language sql stable as $$
  select coalesce((select dollars from coin_prices where symbol = coin), price_at(coin, at))
$$;

create table vips (
  player text primary key references players,
  until timestamptz not null
);

-- Allows several chains with play money in one database.
alter table chain_blocks add column chain bigint not null default 1263489612;
alter table chain_blocks drop constraint chain_blocks_pkey, add primary key (chain, number);

-- Whether the player has received ETH, too.
alter table purses add column ether boolean not null default false;

-- Orders at the test service that replaces Relay. It requests ETH, and then executes the task on the city's chain.
create table relay_orders (
  id text primary key,
  payer text not null,
  asked numeric not null,
  task jsonb not null,
  made_at timestamptz not null,
  paid numeric,
  outcome text
);
