-- What still has to happen for weeks that have ended: one thing that fails holds up none of the others.
create table open_closings (
  week int not null references weeks,
  closing text not null,
  place int not null,
  primary key (week, closing)
);
