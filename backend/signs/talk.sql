-- The latest line of each channel that everybody may read. An id is the time in microseconds.
select part, (
  select max(id) from chat_lines where channel = part and id <= extract(epoch from now()) * 1000000 and not hidden
) as latest
from unnest(array['plaza', 'trade', 'help', 'm0', 'm1', 'm2', 'm3', 'm4', 'm5', 'm6', 'm7']) part
