/** Screens are rebuilt all the time, so controls are recognised by their name instead of their element. */
export const CONTROLS = 'button, a, input, select, textarea, summary';

export function controlsNamed(around: ParentNode, name: string) {
  return [...around.querySelectorAll<HTMLElement>(CONTROLS)].filter((control) => nameOf(control) === name);
}

export function nameOf(control: Element) {
  const { placeholder = '' } = control as HTMLInputElement;
  return `${control.localName} ${lettersOf(placeholder || control.ariaLabel || control.textContent)}`;
}

/** Ignores amounts, which change, and icons, which may still be markers such as ⟦carrot⟧. */
export function lettersOf(words: string) {
  return words.replace(/⟦\w+⟧|\P{L}/gu, '');
}
