const ICONS = ['🧸', '🗝️', '💎', '🎁', '👑', '🪙', '🏺', '📜'];

export function iconOf(i: number) {
  return ICONS[(i - 1) % ICONS.length] ?? '🎁';
}
