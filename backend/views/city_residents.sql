-- Who came with the city, and lives there by themselves.
select handle from players where is_neighbour
