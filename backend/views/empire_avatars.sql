select null::text as handle, null::jsonb as avatar where false
