import { swapSigns } from './numbers.ts';

/**
 * The number that a player has typed: 1,500 and 1 500 are fifteen hundred, 12.5 and 12,5 are twelve and a half, as
 * some phones offer only the comma. In Spanish 1.500 is fifteen hundred. What isn't a number is NaN.
 */
export function readNumber(text: string, language?: string) {
  const typed = swapSigns(text.trim(), language);
  const grouped = /^[1-9]\d{0,2}([, \u00a0\u202f])\d{3}(\1\d{3})*(\.\d+)?$/.test(typed);
  const plain = grouped ? typed.replace(/[^\d.]/g, '') : typed.replace(',', '.');
  return /^(\d+\.?\d*|\.\d+)$/.test(plain) ? Number(plain) : Number.NaN;
}
