-- All the $KORL that the city has taken out of the world, in whole tokens.
select coalesce(floor(sum(burned) / 1e18), 0) as burned from payments
