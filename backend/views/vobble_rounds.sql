-- The weeks of the race.
select id, week as week_start, case when closed_at is null then 'open' else 'settled' end as status from race_rounds
