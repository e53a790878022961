-- When players last did each activity on the beach of Zare Vurez.
create table beach_turns (
  player text not null references players,
  act text not null,
  at timestamptz not null,
  primary key (player, act)
);
