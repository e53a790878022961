import { el } from '../shared/elements.ts';
import { folded } from './folded.ts';

/** Between two sentences. */
const BORDER = /(?<=[.!?]) (?=\S)/;

/** Letters that are read at a glance. */
const SHORT = 170;

/**
 * Says what something is. Of a longer text, only the first sentence is in sight: whoever wants to know more unfolds the
 * others, and what `more` says.
 */
export function explained(body: HTMLElement, key: string, text: string, ...more: string[]) {
  const [first = '', ...others] = text.length > SHORT || more.some(Boolean) ? text.split(BORDER) : [text];
  body.append(el('p', null, first));
  const hidden = [others.join(' '), ...more].filter(Boolean);
  if (!hidden.length) return;
  folded(body, `about ${key}`, 'How it works', (part) =>
    part.append(...hidden.map((each) => el('p', null, each))),
  );
}
