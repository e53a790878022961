select null::int as block, null::text as tag where false
