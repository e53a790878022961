-- Who came with the city, and lives there by themselves.
select handle from players where account is null and device is null
