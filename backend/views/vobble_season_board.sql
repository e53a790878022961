-- Totals by month. A week belongs to the month in which it ended.
select
  date_trunc('month', race_rounds.week + 4)::date as season, handle,
  sum(progress + activity + trading) as points, coalesce(sum(picks), 0) as picks, coalesce(sum(correct), 0) as correct,
  count(*) as weeks
from race join race_rounds using (week) join players on players.id = player
left join prediction_results on round = race_rounds.id and prediction_results.player = race.player
where place is not null
group by season, players.id
