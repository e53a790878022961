-- Agents of players, AI players and the city.
create table agents (
  id int generated always as identity primary key,
  -- The public id.
  key text not null unique,
  owner text not null references players,
  name text not null,
  emoji text not null,
  color text not null,
  -- The role in the Agent Network. Null for agents that only work for a player.
  role text check (role in ('trader', 'shop', 'tycoon')),
  status text not null default 'new' check (status in ('new', 'live', 'paused')),
  made_at timestamptz not null
);
create index on agents (owner);
create index on agents (look_of(name));
