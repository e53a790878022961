-- What happened on the chain and concerns the city, and what came of it; without an outcome it is tried again.
create table chain_events (
  tx text not null,
  log int not null,
  seen_at timestamptz not null,
  outcome text,
  primary key (tx, log)
);

-- How far the city has read the chain for each thing that it follows there.
create table chain_followed (
  name text primary key,
  up_to bigint not null
);

-- What players were asked to pay, by the reference that ties a payment to its purchase.
create table payments (
  ref text primary key,
  player text not null references players,
  kind text not null,
  code text,
  listing bigint,
  x int,
  y int,
  -- Whose wallet is paid; the burn address for what the city sells.
  payee text not null,
  -- The least that counts, in the smallest unit of each coin. What players sell is paid in $KORL alone.
  korl numeric not null,
  avax numeric,
  dollars numeric,
  made_at timestamptz not null,
  paid_at timestamptz,
  -- How much $KORL the payment took out of the world.
  burned numeric not null default 0,
  outcome text
);
create index on payments (player, made_at);

-- Who is paying for something of which few are left.
create table payment_holds (
  thing text not null,
  player text not null references players,
  until timestamptz not null,
  primary key (thing, player)
);

-- Payments that bought nothing. The operator pays them back by hand, and records when.
create table refunds (
  tx text not null,
  log int not null,
  at timestamptz not null,
  payer text not null,
  -- Who has the money: the burn address stands for the city.
  payee text not null,
  coin text not null,
  amount numeric not null,
  ref text not null,
  reason text not null,
  paid_back_at timestamptz,
  primary key (tx, log)
);

-- What the coins of a public chain are worth, as the market said last. The city's own chain uses invented prices.
create table coin_prices (
  symbol text primary key,
  dollars numeric not null,
  at timestamptz not null
);

-- What a coin was worth in dollars, as far as the city knows.
create function coin_price(coin text, at timestamptz) returns numeric
language sql stable as $$
  select coalesce((select dollars from coin_prices where symbol = coin), price_at(coin, at))
$$;

create table vips (
  player text primary key references players,
  until timestamptz not null
);

-- The city's database keeps several chains of play money.
alter table chain_blocks add column chain bigint not null default 1263489612;
alter table chain_blocks drop constraint chain_blocks_pkey, add primary key (chain, number);

-- Whether the purse held ETH too.
alter table purses add column ether boolean not null default false;

-- What players ordered from our stand-in for Relay: it asks for so much ETH, and then does something here.
create table relay_orders (
  id text primary key,
  payer text not null,
  asked numeric not null,
  task jsonb not null,
  made_at timestamptz not null,
  paid numeric,
  outcome text
);
