-- What of a park's till counts for the weekly race, and what of a day. The next change there counts it anew.
alter table parks add column played double precision not null default 0;
alter table parks add column played_a_day int not null default 0;
update parks set played = till, played_a_day = (day->>'per_day')::int;
