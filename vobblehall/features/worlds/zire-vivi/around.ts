/** Cells of woods and street around the fence. */
export const SURROUNDING_CELLS = 5;
