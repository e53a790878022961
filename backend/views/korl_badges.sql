-- Badges for profiles, races, duels, price calls and predictions. Those with recorded experience are never lost.
select handle_key, code
from players
left join accounts on accounts.id = account
left join profiles on profiles.player = players.id,
lateral (
  select count(*) as weeks, min(place) as best from race where player = players.id and place is not null
) past,
lateral (
  select count(*) as duels, count(*) filter (where winner = players.id) as won
  from duels where players.id in (challenger, challenged) and status in ('active', 'done')
) fought,
lateral (values
  ('verified', kind = 'x'),
  ('founder', kind = 'x' and extract(year from accounts.created_at at time zone 'Europe/Amsterdam') = 2026),
  ('profile', kind = 'x' and bio <> ''),
  ('duelist', duels >= 1),
  ('duel_champ', won >= 3),
  ('first_call', exists (select from price_calls where player = players.id)),
  ('chartist', exists (select from price_calls where player = players.id and picture is not null)),
  ('sniper', exists (select from prediction_results where player = players.id and is_sniper)),
  ('perfect_week', exists (select from prediction_results where player = players.id and is_perfect)),
  ('podium', best <= 3),
  ('oracle', best = 1),
  ('regular', weeks >= 4)
) badges (code, is_earned)
where is_earned or exists (
  select from experience where player = players.id and source = 'badge' and occasion = code
)
