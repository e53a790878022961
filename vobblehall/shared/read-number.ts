import { swapSigns } from './numbers.ts';

/** Parses a typed number, such as 1,500, 1 500 or 12.5. Also accepts 12,5, as some phones offer no point. */
export function readNumber(text: string, language?: string) {
  return Number(plainNumber(text, language) || Number.NaN);
}

/** Converts a typed number to plain digits, such as 1500.25. Returns an empty text if it isn't a number. */
export function plainNumber(text: string, language?: string) {
  const typed = swapSigns(text.trim(), language);
  const grouped = /^[1-9]\d{0,2}([, \u00a0\u202f])\d{3}(\1\d{3})*(\.\d+)?$/.test(typed);
  const plain = grouped ? typed.replace(/[^\d.]/g, '') : typed.replace(',', '.');
  const [, whole, part] = /^(?=\.?\d)(\d*)(?:\.(\d*))?$/.exec(plain) ?? [];
  if (whole === undefined) return '';
  return (whole || '0') + (part ? `.${part}` : '');
}

/** Whether a number such as 1.500 may mean 1500, as in other languages. */
export function isAmbiguous(text: string, language?: string) {
  return /^[1-9]\d{0,2}\.\d\d0$/.test(plainNumber(text, language));
}
