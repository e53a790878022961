-- Who governs this week, and what is ordered.
select
  (select handle from weeks join players on players.id = mayor
    where number = (select max(number) from weeks)) as mayor,
  (select code from ordinances order by id desc limit 1) as ordinance
