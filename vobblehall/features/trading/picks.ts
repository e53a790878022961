/** The player's predictions for the stocks of this week, or of the next one once these are taken. */
export const PICKS = {
  made: 0,
  /** Nobody knows before the week has been read. */
  stocks: undefined as number | undefined,
  /** Whether picks are taken now. */
  open: false,
};
