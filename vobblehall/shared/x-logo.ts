import { el } from './elements.ts';

export const XSVG =
  '<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2"><path d="M3.5 4h4.2l12.8 16h-4.2zM20 4l-7 7.3M10.8 13.5 4.5 20"/></svg>';

/** Puts the logo of X before an element's text. */
export function withX<E extends HTMLElement>(element: E) {
  const logo = el('i', 'gi');
  logo.innerHTML = XSVG;
  element.prepend(logo);
  return element;
}
