-- Tasks that remain for past weeks. They are stored one by one, so that a failing one doesn't block the others.
create table open_closings (
  week int not null references weeks,
  closing text not null,
  place int not null,
  primary key (week, closing)
);
