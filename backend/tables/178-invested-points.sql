alter table desk_accounts
  -- The points invested in other games.
  add column invested double precision not null default 0,
  -- The player's winnings from others in a week. `won_in` is its Monday.
  add column won double precision not null default 0,
  add column won_in date;

-- The most that players get back from what they have put into a game against each other. Guests are free and start with
-- 100,000 points, so winnings are limited to `MAX_WON_A_WEEK`.
create function most_back(account desk_accounts, cost double precision, week date)
returns double precision language sql immutable as $$
  select cost + greatest(0, 5000 - case when account.won_in = week then account.won else 0 end)
$$;
