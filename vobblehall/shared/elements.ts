export function $<E extends HTMLElement = HTMLElement>(id: string) {
  return document.getElementById(id) as E | null;
}

/** Creates an element. The text is never parsed as markup. */
export function el<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  classes?: string | null,
  text?: string | number | null,
) {
  const element = document.createElement(tag);
  if (classes) element.className = classes;
  if (text != null) element.textContent = String(text);
  return element;
}

/** Updates a status line, if there is one. */
export function say(line: HTMLElement | null | undefined, text: string, classes = '') {
  if (!line) return;
  line.className = classes;
  line.textContent = text;
}

/** Skips unchanged texts, which screen readers would repeat. Compares `data-text`, as icons alter the content. */
export function updateText(line: HTMLElement, text: string) {
  if (line.dataset.text !== text) line.textContent = line.dataset.text = text;
}

/** Updates a list of messages in place, so that screen readers announce only new ones. */
export function updateLines(list: HTMLElement, lines: readonly HTMLElement[]) {
  for (const old of [...list.children]) if (!lines.includes(old as HTMLElement)) old.remove();
  for (const [at, line] of lines.entries())
    if (list.children[at] !== line) list.insertBefore(line, list.children[at] ?? null);
  if (list.ariaLive || list.querySelector('.cwait')) return;
  setTimeout(() => {
    list.ariaLive = 'polite';
  }, 1000);
}

/** Selects the translation of an English text that has several meanings. */
export function markMeaning(within: HTMLElement, text: string, meaning: string) {
  for (const part of within.querySelectorAll<HTMLElement>('button, h4, span, small'))
    if (part.textContent === text) part.dataset.meant = meaning;
}
