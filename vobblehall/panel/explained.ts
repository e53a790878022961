import { el } from '../shared/elements.ts';
import { folded } from './folded.ts';

/** Between two sentences. */
const BORDER = /(?<=[.!?]) (?=\S)/;

/** Characters of a text that is shown completely. */
const SHORT = 170;

/** Explains something. If the text is long, the player has to unfold all but the first sentence. */
export function explained(body: HTMLElement, key: string, text: string, ...more: string[]) {
  const [first = '', ...others] = text.length > SHORT || more.some(Boolean) ? text.split(BORDER) : [text];
  body.append(el('p', null, first));
  const hidden = [others.join(' '), ...more].filter(Boolean);
  if (!hidden.length) return;
  folded(body, `about ${key}`, 'How it works', (part) =>
    part.append(...hidden.map((each) => el('p', null, each))),
  );
}
