-- No clan fights for a block yet.
select null::int as block, null::text as tag, null::bigint as influence where false
