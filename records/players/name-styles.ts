/** Styles for players' names: a colour, a badge and a title, one of each. */
import type { Avatar } from '../town.ts';

declare module '../town.ts' {
  interface Avatar {
    color?: string;
    badge?: string;
    title?: string;
  }
}

/** Hours until a player can light fireworks again. */
export const FIREWORKS_HOURS = 3;

export type NameSlot = 'color' | 'badge' | 'title';

const slots = new Map<string, NameSlot>([
  ['nc', 'color'],
  ['bd', 'badge'],
  ['tt', 'title'],
]);

/** The slot that an item belongs to. Undefined if it isn't for names. */
export function slotOf(code: string) {
  return slots.get(code.split('_', 1)[0] as string);
}

/** The colour, emoji or title of each item, by its code. */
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

/** The style of a name. Only the server creates it, from the player's items. */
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

export function styleOf({ color, badge, title }: Avatar): NameStyle {
  const [c, b, t] = [color, badge, title].map((code) => nameLooks.get(code ?? ''));
  return { ...(c && { c }), ...(b && { b }), ...(t && { t }) };
}

export interface LookMe {
  /** Codes of the player's items: styles for the name, and `fireworks`. */
  own: string[];
  on: Partial<Record<NameSlot, string>>;
  style: NameStyle;
  /** When the player can light fireworks again. Null if it is possible now. */
  fx_next: string | null;
}
