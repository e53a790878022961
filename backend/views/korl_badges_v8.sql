select handle_key, code
from players join accounts on accounts.id = account and kind = 'x',
lateral (values
  ('clan_member', clan is not null or exists (select from clan_fighters where player = players.id)),
  ('clan_founder', exists (select from clan_founders where player = players.id)),
  ('clan_champ', exists (
    select from clan_fighters join clan_weeks using (week, clan)
    where player = players.id and rank = 1 and clan_weeks.score > 0
  ))
) badges (code, is_earned)
where is_earned or exists (
  select from experience where player = players.id and source = 'badge' and occasion = code
)
