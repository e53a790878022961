import type { Subject } from '../../../city/agents/adviser.ts';
import type { OwnPlot } from '../../../city/agents/forecast.ts';
import type { Findings, Note } from '../../../city/agents/letter.ts';
import type { Call, Empire, Player } from '../../../define.ts';

/** Whom an adviser looks at. */
export interface Case {
  call: Call;
  me: Player;
  empire: Empire;
  /** Those that may be changed now. */
  plots: OwnPlot[];
  /** What may be spent. */
  coins: number;
  /** What was written into the adviser's form. */
  input: Record<string, string>;
  /** The player has paid, and may be told about purse, loans and insurance. */
  isOwn: boolean;
}

/** One of the things that advisers look for. */
export interface Looking {
  look?(known: Case): Promise<Partial<Pick<Findings, 'clan' | 'rules'>> & { notes?: Note[] }>;
  /** Moves on the map that belong to it. */
  moves?: Subject[];
  /** Strangers learn nothing about it. */
  isPrivate?: true;
}

/** A whole number as somebody has written it in any language, such as 5,000 or 5.000; nothing for anything else. */
export function amountIn(text = '') {
  const isOne = /^(\d+|\d{1,3}([.,\s])\d{3}(\2\d{3})*)$/.test(text);
  const number = isOne ? Number(text.replace(/\D/g, '')) : Number.NaN;
  return Number.isSafeInteger(number) ? number : undefined;
}
