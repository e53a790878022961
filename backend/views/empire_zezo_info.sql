-- The city has no Mayor yet.
select null::text as mayor, null::text as ordinance where false
