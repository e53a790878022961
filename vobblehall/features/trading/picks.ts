/** The player's predictions for this week's stocks, or for next week's once these are open. */
export const PICKS = {
  made: 0,
  /** Undefined until the week is loaded. */
  stocks: undefined as number | undefined,
  open: false,
};
