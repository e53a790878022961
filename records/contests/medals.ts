/**
 * Gold, silver and bronze by index from 0, so place 1 is at index 0.
 */
export const MEDALS = ['🥇', '🥈', '🥉'];
