-- The Hall of Fame: the best three of every week.
select week as week_start, handle, progress + activity + trading as points, place
from race join players on players.id = player
where place <= 3
