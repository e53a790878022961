-- What is said in the channels. An id is the time in microseconds, so that what a neighbour is still typing comes later.
create table chat_lines (
  id bigint primary key,
  channel text not null,
  player text not null references players,
  kind text not null check (kind in ('msg', 'emote', 'fx')),
  body text not null,
  at timestamptz not null,
  -- The name as it was then.
  level int not null,
  style jsonb not null,
  -- Enough players have reported it.
  hidden boolean not null default false
);
create index on chat_lines (channel, id);
create index on chat_lines (player, id);
-- Tells apart what is said in the same millisecond.
create sequence chat_lines_order;

create table chat_line_reports (
  line bigint not null references chat_lines on delete cascade,
  player text not null references players,
  at timestamptz not null,
  primary key (line, player)
);
create index on chat_line_reports (player, at);

-- On which map players and neighbours are, and for how long they count as being there.
create table online (
  player text primary key references players,
  world int not null,
  until timestamptz not null,
  level int not null,
  style jsonb not null
);
