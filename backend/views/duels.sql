-- Challenges expire at the end of their week.
select
  duels.id, one.handle as a, one.handle_key as a_key, other.handle as b, other.handle_key as b_key,
  case when status = 'pending' and week + 7 <= (now() at time zone 'UTC')::date then 'expired' else status end as status,
  best.handle_key as winner_key, challenger_points as a_points, challenged_points as b_points
from duels
join players one on one.id = challenger
join players other on other.id = challenged
left join players best on best.id = winner
