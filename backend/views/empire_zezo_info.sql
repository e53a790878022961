-- Who governs this week.
select handle as mayor, null::text as ordinance
from (select mayor from weeks order by number desc limit 1) week join players on players.id = mayor
