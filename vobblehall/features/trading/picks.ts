/** The player's predictions for the stocks of this week, or of the next one once these are taken. */
export const PICKS = {
  made: 0,
  stocks: 0,
  /** Whether picks are taken now. */
  open: false,
};
