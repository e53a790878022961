-- Players who are in their first week learn when its double rent ends, like all new players.
insert into notices (player, at, about, text, screen)
select id, created_at + interval '7 days', 'first week',
  '📉 Your first week is over, and so is its double rent · the shops of a small empire keep +50%', 'earn'
from players where account is not null and not is_bot and created_at > now() - interval '7 days';
