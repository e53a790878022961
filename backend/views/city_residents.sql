select handle from players where is_neighbour
