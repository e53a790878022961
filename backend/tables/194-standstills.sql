-- When the city stood still, as none of its servers was up.
create table standstills (
  began_at timestamptz primary key,
  ended_at timestamptz not null
);
