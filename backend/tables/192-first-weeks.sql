-- The first week of players who began as guests starts with their account, as for all others.
update players set created_at = accounts.created_at from accounts
where accounts.id = account and players.created_at < accounts.created_at;

-- Of two players who have invited each other, the first to come stays the friend of the other.
delete from invited_players later using invited_players earlier
where earlier.player = later.inviter and earlier.inviter = later.player and earlier.way = later.way
  and (earlier.at, earlier.player) < (later.at, later.player);

-- What accounts have hidden that were made for it is read again: a line goes when three persons have reported it.
update chat_lines set hidden = false where hidden and (
  select count(*) from chat_line_reports reports where line = chat_lines.id and 7 <= (
    select count(*) from doings where doings.player = reports.player and event = 'playDay')
) < 3;
