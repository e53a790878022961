-- The latest messages, newest first, without those that others have had hidden. Only a name that X vouches for has its
-- at sign here. The city's own neighbours go by the bare name, and so do players whose name on X had been taken
-- here: with an at sign it would be somebody else's.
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
