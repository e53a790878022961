import type { Subject } from '../../../city/agents/adviser.ts';
import type { OwnPlot } from '../../../city/agents/forecast.ts';
import type { Findings, Note } from '../../../city/agents/letter.ts';
import type { Call, Empire, Player } from '../../../define.ts';

/** The player whom an adviser advises. */
export interface Case {
  call: Call;
  me: Player;
  empire: Empire;
  /** Plots that can be changed now: open, not for sale and without a deed. */
  plots: OwnPlot[];
  coins: number;
  /** The answers to the adviser's form. */
  input: Record<string, string>;
  /** The player has paid with their own wallet, so the advice may mention their balance, loans and insurance. */
  isOwn: boolean;
}

/** How advisers find one kind of advice. */
export interface AdviceFinder {
  find?(known: Case): Promise<Partial<Pick<Findings, 'clan' | 'rules'>> & { notes?: Note[] }>;
  moves?: Subject[];
  /** Hidden from others who pay for advice about this player. */
  isPrivate?: true;
}

/** Parses a whole number with separators of any language, such as 5,000 or 5.000. Returns undefined for other texts. */
export function amountIn(text = '') {
  const isOne = /^(\d+|\d{1,3}([.,\s])\d{3}(\2\d{3})*)$/.test(text);
  const number = isOne ? Number(text.replace(/\D/g, '')) : Number.NaN;
  return Number.isSafeInteger(number) ? number : undefined;
}
