-- Responses to actions, for clients that have lost the response and retry.
create table answered (
  -- The player, the action and the request's id.
  key text primary key,
  at timestamptz not null,
  answer text not null,
  -- The tables that the action has written to.
  written text[] not null
);
create index on answered (at);
