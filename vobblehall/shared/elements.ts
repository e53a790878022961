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

/**
 * Brings a talk in step with its lines. Of these, a screen reader reads out what comes: neither what is there at first, nor
 * anything again, as it would if that were put in once more.
 */
export function keepLines(list: HTMLElement, lines: readonly HTMLElement[]) {
  for (const old of [...list.children]) if (!lines.includes(old as HTMLElement)) old.remove();
  for (const [at, line] of lines.entries())
    if (list.children[at] !== line) list.insertBefore(line, list.children[at] ?? null);
  if (list.ariaLive || list.querySelector('.cwait')) return;
  setTimeout(() => {
    list.ariaLive = 'polite';
  }, 1000);
}

/** Tells languages that have several words for it what is meant by a text. */
export function mean(within: HTMLElement, text: string, meant: string) {
  for (const part of within.querySelectorAll<HTMLElement>('button, h4, span, small'))
    if (part.textContent === text) part.dataset.meant = meant;
}
