/** Cells of woods and street around the fence. */
export const AROUND = 5;
