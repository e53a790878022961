import { swapSigns } from './numbers.ts';

/**
 * The number that a player has typed: 1,500 and 1 500 are fifteen hundred, 12.5 and 12,5 are twelve and a half, as
 * some phones offer only the comma. In Spanish 1.500 is fifteen hundred. What isn't a number is NaN.
 */
export function readNumber(text: string, language?: string) {
  return Number(plainNumber(text, language) || Number.NaN);
}

/** The same with all its digits, such as 1500.25; empty for what isn't a number. */
export function plainNumber(text: string, language?: string) {
  const typed = swapSigns(text.trim(), language);
  const grouped = /^[1-9]\d{0,2}([, \u00a0\u202f])\d{3}(\1\d{3})*(\.\d+)?$/.test(typed);
  const plain = grouped ? typed.replace(/[^\d.]/g, '') : typed.replace(',', '.');
  const [, whole, part] = /^(?=\.?\d)(\d*)(?:\.(\d*))?$/.exec(plain) ?? [];
  if (whole === undefined) return '';
  return (whole || '0') + (part ? `.${part}` : '');
}

/** Whether it may mean a thousand times as much: nobody writes one and a half as 1.500, but other languages 1,500. */
export function isUnclear(text: string, language?: string) {
  return /^[1-9]\d{0,2}\.\d\d0$/.test(plainNumber(text, language));
}
