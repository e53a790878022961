-- Messages in the channels. The id is a time in microseconds. Messages that AI players are still typing have a time in
-- the future.
create table chat_lines (
  id bigint primary key,
  channel text not null,
  player text not null references players,
  kind text not null check (kind in ('msg', 'emote', 'fx')),
  body text not null,
  at timestamptz not null,
  -- The writer's name style at the time.
  level int not null,
  style jsonb not null,
  -- Whether enough players have reported the message.
  hidden boolean not null default false
);
create index on chat_lines (channel, id);
create index on chat_lines (player, id);
-- Makes ids unique within a millisecond.
create sequence chat_lines_order;

create table chat_line_reports (
  line bigint not null references chat_lines on delete cascade,
  player text not null references players,
  at timestamptz not null,
  primary key (line, player)
);
create index on chat_line_reports (player, at);

-- The map on which players and AI players are, and when they count as offline.
create table online (
  player text primary key references players,
  world int not null,
  until timestamptz not null,
  level int not null,
  style jsonb not null
);
