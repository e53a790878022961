const ICONS = ['🧸', '🗝️', '💎', '🎁', '👑', '🪙', '🏺', '📜'];

/** What a treasure is, by its number. */
export function iconOf(i: number) {
  return ICONS[(i - 1) % ICONS.length] ?? '🎁';
}
