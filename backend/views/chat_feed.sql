-- The latest visible messages, newest first. Only names confirmed by X start with an at sign. Others, such as AI
-- players, would seem to own the same name on X.
select
  chat_messages.id,
  at as created_at,
  case when lower(wanted) = handle_key then handle else substr(handle, 2) end as handle,
  coalesce(avatar, '') as avatar,
  body
from chat_messages
join players on players.id = player
left join accounts on accounts.id = account
where not hidden
order by chat_messages.id desc
limit 80
