-- The values that players had built for a clan in the war before they left it. They count for that clan until the end
-- of the week.
create table war_left (
  week date not null,
  block int not null,
  clan bigint not null references clans on delete cascade,
  influence bigint not null
);
create index on war_left (week);
