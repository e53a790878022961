/** What the first three of a list have before their names. */
export const MEDALS = ['🥇', '🥈', '🥉'];
