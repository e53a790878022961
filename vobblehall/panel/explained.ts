import { el } from '../shared/elements.ts';
import { folded } from './folded.ts';

/** Explains something. The texts in `more` are folded. */
export function explained(body: HTMLElement, key: string, text: string, ...more: string[]) {
  body.append(el('p', null, text));
  const hidden = more.filter(Boolean);
  if (!hidden.length) return;
  folded(body, `about ${key}`, 'How it works', (part) =>
    part.append(...hidden.map((text) => el('p', null, text))),
  );
}
