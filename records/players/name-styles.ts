/** What players wear at their names: a colour, a badge and a title, one of each. */
import type { Avatar } from '../town.ts';

declare module '../town.ts' {
  /** The codes of what the Shop has sold. */
  interface Avatar {
    color?: string;
    badge?: string;
    title?: string;
  }
}

export type NameSlot = 'color' | 'badge' | 'title';

const slots = new Map<string, NameSlot>([
  ['nc', 'color'],
  ['bd', 'badge'],
  ['tt', 'title'],
]);

/** Where a thing is worn; nothing for what isn't. */
export function slotOf(code: string) {
  return slots.get(code.split('_', 1)[0] as string);
}

/** What others see of each. */
export const nameLooks = new Map([
  ['nc_neon', '#ff4fd8'],
  ['nc_ice', '#5ad1ff'],
  ['nc_toxic', '#7dff6a'],
  ['nc_flame', '#ff8a2a'],
  ['nc_violet', '#b48cff'],
  ['nc_rainbow', 'rainbow'],
  ['bd_bull', '🐂'],
  ['bd_diamond', '💎'],
  ['bd_rocket', '🚀'],
  ['bd_fire', '🔥'],
  ['bd_whale', '🐋'],
  ['bd_crown', '👑'],
  ['tt_tycoon', 'Tycoon'],
  ['tt_whale', 'Whale'],
  ['tt_builder', 'Master builder'],
  ['tt_degen', 'Degen'],
  ['tt_legend', 'Zezo legend'],
]);

/** How somebody's name is shown. Only the server makes it, from what the player has. */
export interface NameStyle {
  /** A colour, or `rainbow`. */
  c?: string;
  /** An emoji before the name. */
  b?: string;
  /** A title under the name. */
  t?: string;
  /** Zera Rizo VIP. */
  v?: boolean;
}

/** The style that a player's codes give. */
export function styleOf({ color, badge, title }: Avatar): NameStyle {
  const [c, b, t] = [color, badge, title].map((code) => nameLooks.get(code ?? ''));
  return { ...(c && { c }), ...(b && { b }), ...(t && { t }) };
}

/** The answer of `empire_look_me`. */
export interface LookMe {
  /** The codes of what the player owns: things for the name, and `fireworks`. */
  own: string[];
  on: Partial<Record<NameSlot, string>>;
  style: NameStyle;
  /** When the player can light fireworks again; null when that is now. */
  fx_next: string | null;
}
