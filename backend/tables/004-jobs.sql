-- When the city last did each thing that it does by itself.
create table jobs (
  name text primary key,
  done_at timestamptz not null
);
