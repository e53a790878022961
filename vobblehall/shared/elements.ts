/** The element with that id. */
export function $<E extends HTMLElement = HTMLElement>(id: string) {
  return document.getElementById(id) as E | null;
}

/** A new element; its text is set as text, never as markup. */
export function el<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  classes?: string | null,
  text?: string | number | null,
) {
  const made = document.createElement(tag);
  if (classes) made.className = classes;
  if (text != null) made.textContent = String(text);
  return made;
}

/** Writes into a line that tells how far something is, if it is still there. */
export function say(line: HTMLElement | null | undefined, text: string, classes = '') {
  if (!line) return;
  line.className = classes;
  line.textContent = text;
}

/**
 * Writes what is told again and again. What stands there doesn't tell whether it's new, as icons and other languages have
 * changed it, and a status that is written anew is read out anew.
 */
export function keepTelling(line: HTMLElement, text: string) {
  if (line.dataset.text !== text) line.textContent = line.dataset.text = text;
}

/** Brings a list in step with its lines: whatever is put in again, a screen reader reads out again. */
export function keepLines(list: HTMLElement, lines: readonly HTMLElement[]) {
  for (const old of [...list.children]) if (!lines.includes(old as HTMLElement)) old.remove();
  for (const [at, line] of lines.entries())
    if (list.children[at] !== line) list.insertBefore(line, list.children[at] ?? null);
}

/** Tells languages that have several words for it what is meant by a text. */
export function mean(within: HTMLElement, text: string, meant: string) {
  for (const part of within.querySelectorAll<HTMLElement>('button, h4, span, small'))
    if (part.textContent === text) part.dataset.meant = meant;
}
