-- The best three of each race now get a trophy. This adds those of the last race, with the number of its week.
insert into awards (player, item, place, round)
select player, (array['trophy_gold', 'trophy_silver', 'trophy_bronze'])[place], place,
  number + 1 + (week - (ended_at at time zone 'UTC')::date) / 7
from race, (select number, ended_at from weeks order by number desc limit 1) last
where place <= 3
order by week, place;
