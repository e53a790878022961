-- Adds actions from before they counted for goals.
insert into doings
  select player, 'likeCity', (week at time zone 'Europe/Amsterdam')::date, count(*) from likes
  where not exists (select from doings where doings.player = likes.player and event = 'likeCity')
  group by player, week;
insert into doings
  select player, 'claimDailyReward', day, streak from daily_rewards
  where not exists (select from doings where doings.player = daily_rewards.player and event = 'claimDailyReward');
