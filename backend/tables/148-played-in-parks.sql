-- The part of a park's till that counts for the weekly race, in total and per day. The next change of the park updates
-- it.
alter table parks add column played double precision not null default 0;
alter table parks add column played_a_day int not null default 0;
update parks set played = till, played_a_day = (day->>'per_day')::int;
