-- Responses to actions, for clients that have lost the response and retry.
create table answered (
  -- Who asked for what, under which id.
  key text primary key,
  at timestamptz not null,
  answer text not null,
  -- Where the action has written to.
  written text[] not null
);
create index on answered (at);
