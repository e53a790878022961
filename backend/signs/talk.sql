-- The latest lines of each public channel. Several, as a line may arrive late. Ids are times in microseconds.
select part, array(
  select id from chat_lines where channel = part and id <= extract(epoch from now()) * 1000000 and not hidden
  order by id desc limit 5
) as latest
from unnest(array['plaza', 'trade', 'help', 'm0', 'm1', 'm2', 'm3', 'm4', 'm5', 'm6', 'm7']) part
