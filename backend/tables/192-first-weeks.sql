-- The first week of players who began as guests starts with their account, as for all others.
update players set created_at = accounts.created_at from accounts
where accounts.id = account and players.created_at < accounts.created_at;

-- If two players have invited each other, only the earlier invitation remains.
delete from invited_players later using invited_players earlier
where earlier.player = later.inviter and earlier.inviter = later.player and earlier.way = later.way
  and (earlier.at, earlier.player) < (later.at, later.player);

-- Shows messages again that were hidden by reports of new accounts. From now on, it takes reports of three active
-- players.
update chat_lines set hidden = false where hidden and (
  select count(*) from chat_line_reports reports where line = chat_lines.id and 7 <= (
    select count(*) from doings where doings.player = reports.player and event = 'playDay')
) < 3;
