/** Screens are built anew all the time. What players press is known there by its name, and not as an element. */
export const CONTROLS = 'button, a, input, select, textarea, summary';

export function named(around: ParentNode, name: string) {
  return [...around.querySelectorAll<HTMLElement>(CONTROLS)].filter((control) => nameOf(control) === name);
}

export function nameOf(control: Element) {
  const { placeholder = '' } = control as HTMLInputElement;
  return `${control.localName} ${lettersOf(placeholder || control.ariaLabel || control.textContent)}`;
}

/** Amounts change, and icons are drawn later, also those that are still told as ⟦carrot⟧. */
export function lettersOf(words: string) {
  return words.replace(/⟦\w+⟧|\P{L}/gu, '');
}
